#include "engine/graphics/PictureFiles.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <numbers>
#include <vector>

#include "engine/assets/ContentNumbers.h"
#include "engine/xml/XmlDocument.h"
#include "runtime/Text.h"

namespace Engine::PictureFiles {

namespace {

constexpr std::string_view PngStart = "\x89PNG\r\n\x1A\n";
constexpr std::string_view JpegStart = "\xFF\xD8";
constexpr double MostPixels = 4096 * 4096;

void Require(bool holds, std::string_view fault) {
    if (!holds) throw Runtime::FormatException("The picture " + std::string(fault));
}

void CheckSize(double width, double height) {
    constexpr double largestSide = 8192;  // no driver must be able to draw more
    Require(width >= 1 && height >= 1, "is empty");
    Require(width <= largestSide && height <= largestSide && width * height <= MostPixels, "is too large");
}

uint32_t BigEndian(std::string_view file, size_t at, size_t bytes) {
    Require(at + bytes <= file.size(), "is cut short");
    uint32_t number = 0;
    for (const char byte : file.substr(at, bytes)) number = number << 8 | static_cast<uint8_t>(byte);
    return number;
}

bool IsAmong(std::string_view name, std::initializer_list<std::string_view> names) {
    return std::find(names.begin(), names.end(), name) != names.end();
}

/// Chunks are their length, their kind, so many bytes and a checksum. The decoder reads on past the file's
/// end for as long as a chunk claims to be, and it unpacks notes and profiles to a thousand times their size:
/// so it gets nothing but what the picture is made of.
std::string PreparePng(std::string_view file) {
    Require(file.size() > 16 && file.substr(12, 4) == "IHDR", "has no header");
    CheckSize(BigEndian(file, 16, 4), BigEndian(file, 20, 4));
    std::string picture(PngStart);
    std::string_view kind;
    for (std::string_view rest = file.substr(PngStart.size()); kind != "IEND";) {
        const size_t size = size_t{12} + BigEndian(rest, 0, 4);
        Require(size <= rest.size(), "is cut short");
        kind = rest.substr(4, 4);
        if (IsAmong(kind, {"IHDR", "PLTE", "tRNS", "IDAT", "IEND"})) picture += rest.substr(0, size);
        rest.remove_prefix(size);
    }
    return picture;
}

/// Each scan goes over the whole picture.
void CheckScans(std::string_view file, double pixels) {
    double scans = 0;
    for (size_t at = 0; (at = file.find("\xFF\xDA", at)) != file.npos; ++at) ++scans;
    Require(scans * pixels <= 16 * MostPixels, "has too many scans");
}

/// Segments begin with 0xFF, their kind and their length. The first that starts a frame tells the size.
void CheckJpeg(std::string_view file) {
    const size_t lastScan = file.rfind("\xFF\xDA");
    Require(lastScan != file.npos && file.find("\xFF\xD9", lastScan) != file.npos, "is cut short");
    for (size_t at = JpegStart.size();; at += 2 + BigEndian(file, at + 2, 2)) {
        while (BigEndian(file, at, 2) == 0xFFFF) ++at;  // padding
        const uint32_t kind = BigEndian(file, at, 2);
        Require(kind >= 0xFFC0 && (kind < 0xFFD0 || kind > 0xFFDA), "has no header");
        const bool startsFrame = kind < 0xFFD0 && kind != 0xFFC4 && kind != 0xFFCC;
        if (!startsFrame) continue;
        const double width = BigEndian(file, at + 7, 2), height = BigEndian(file, at + 5, 2);
        CheckSize(width, height);
        return CheckScans(file, width * height);
    }
}

/// All that stand in an attribute's value, whatever is between them.
std::vector<double> NumbersIn(std::string_view text) {
    std::vector<double> numbers;
    for (const char *at = text.data(), *end = at + text.size(); at != end;) {
        double number = HUGE_VAL;  // stays when no double holds it
        const bool mayBegin = (*at >= '0' && *at <= '9') || *at == '-' || *at == '.';
        const char* next = mayBegin ? std::from_chars(at, end, number).ptr : at;
        if (next != at) numbers.push_back(number);
        at = std::max(next, at + 1);
    }
    return numbers;
}

/// About how many times larger or smaller the matrix makes things: gradients are drawn through its inverse.
double ZoomOf(double a, double b, double c, double d) {
    const double largest = std::max({std::abs(a), std::abs(b), std::abs(c), std::abs(d)});
    const double area = std::abs(a * d - b * c);
    return area > 0 ? std::max(largest, largest / area) : HUGE_VAL;
}

double ZoomOf(std::string_view transform) {
    double zoom = 1;
    for (const std::string& step : Runtime::Split(transform, ")")) {
        Require(std::ranges::count(step, '(') <= 1, "has a broken transform");
        std::vector<double> n = NumbersIn(step);
        n.resize(4, n.empty() ? 0 : n[0]);
        if (step.find("matrix") != step.npos) zoom *= ZoomOf(n[0], n[1], n[2], n[3]);
        if (step.find("scale") != step.npos) zoom *= ZoomOf(n[0], 0, 0, n[1]);
        if (step.find("skew") != step.npos) zoom *= ZoomOf(1, std::tan(n[0] * std::numbers::pi / 180), 0, 1);
    }
    return zoom;
}

/// The rasteriser takes the coordinates of gradients for pixels, not for shares of the shape, unless they are
/// given in percent.
void UsePercent(XmlNode& gradient) {
    if (gradient.Attribute("gradientUnits") == "userSpaceOnUse") return;
    for (const char* name : {"x1", "y1", "x2", "y2", "cx", "cy", "r", "fx", "fy"}) {
        if (const std::optional<float> share = ParseContentNumber(gradient.Attribute(name).value_or("")))
            gradient.SetAttribute(name, std::to_string(*share * 100) + "%");
    }
}

/// Tells how many shapes there are.
int PrepareElement(XmlNode element, double zoom) {
    constexpr double largestZoom = 1000;
    for (const XmlNode& attribute : element.Attributes()) {
        const std::string name = attribute.Name();
        // A path is cut into its dashes, however many they are; and a style could hide anything.
        Require(!IsAmong(name, {"stroke-dasharray", "style"}), "uses " + name);
        if (IsAmong(name, {"id", "fill", "stroke", "stop-color", "href", "xlink:href"})) continue;
        const std::string value = attribute.Value();
        for (const double number : NumbersIn(value))
            Require(std::abs(number) <= static_cast<double>(LargestContentNumber), "has a number too large");
        if (IsAmong(name, {"transform", "gradientTransform"})) zoom *= ZoomOf(value);
    }
    Require(zoom <= largestZoom, "is scaled too much");
    if (element.Name().ends_with("Gradient")) UsePercent(element);
    int shapes =
        IsAmong(element.Name(), {"path", "rect", "circle", "ellipse", "line", "polyline", "polygon"});
    for (const XmlNode& child : element.Children()) {
        Require(!IsAmong(child.Name(), {"svg", "style"}), "has an inner " + child.Name());
        shapes += PrepareElement(child, zoom);
    }
    return shapes;
}

double SideOf(const XmlNode& svg, const char* name) {
    std::string_view text = svg.Attribute(name).value_or("");
    if (text.ends_with("px")) text.remove_suffix(2);
    double pixels = 0;
    Require(std::from_chars(text.begin(), text.end(), pixels).ptr == text.end(), "has no size in pixels");
    return pixels;
}

}  // namespace

bool IsBitmap(std::string_view file) {
    return file.starts_with(PngStart) || file.starts_with(JpegStart);
}

std::string_view RequireBitmap(std::string_view file) {
    Require(IsBitmap(file), "is no PNG or JPEG");
    return file;
}

std::string PrepareBitmap(std::string_view file) {
    if (file.starts_with(PngStart)) return PreparePng(file);
    CheckJpeg(file);
    return std::string(file);
}

Svg PrepareSvg(std::string_view file) try {
    const XmlNode svg = XmlDocument::Parse(file).Root();
    Require(svg.HasName("svg"), "is no PNG, JPEG or SVG");
    const double width = SideOf(svg, "width"), height = SideOf(svg, "height");
    CheckSize(width, height);
    const std::vector<double> view = NumbersIn(svg.Attribute("viewBox").value_or(""));
    Require(view.empty() || view.size() == 4, "has a broken viewBox");
    const int shapes =
        PrepareElement(svg, view.empty() ? 1 : ZoomOf(width / view[2], 0, 0, height / view[3]));
    Require(shapes * width * height <= 64 * MostPixels, "has too many shapes");  // each may fill it
    // Written anew, so that the rasteriser's own simple reader finds nothing but what was checked.
    return {svg.ToMarkup(), static_cast<int>(std::ceil(width)), static_cast<int>(std::ceil(height))};
} catch (const XmlException& fault) {
    throw Runtime::FormatException("The picture is no whole PNG, JPEG or SVG: " + fault.Message());
}

}  // namespace Engine::PictureFiles
