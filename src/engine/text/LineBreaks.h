#pragma once

namespace Engine {

inline constexpr char32_t SoftHyphen = 0xAD;

/// Blanks that may stretch, and vanish at the end of a line.
bool IsBreakingSpace(char32_t character);
/// Takes part in wrapping or joining but is never drawn.
bool IsInvisible(char32_t character);

/// Whether a line may end with `last` when `next` follows it and `before` stands in front of it: after
/// spaces, after hyphens and dashes inside words, and between the signs of scripts that write no spaces,
/// unless that tears a punctuation mark from its word.
bool CanBreakAfter(char32_t before, char32_t last, char32_t next);

}  // namespace Engine
