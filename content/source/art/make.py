#!/usr/bin/python3 -B
"""Draws all pictures anew, as SVG into content. Needed after a change here or of the colours in Style.xml."""
import avatars  # noqa: F401
import contests  # noqa: F401
import dialogs  # noqa: F401
import events  # noqa: F401
import icons  # noqa: F401
import kitchen  # noqa: F401
import results  # noqa: F401
import main_screen  # noqa: F401
import rewards  # noqa: F401
import levels  # noqa: F401 (after the boosters, of which it makes faded copies)
import rooms  # noqa: F401
import shop  # noqa: F401
import widgets  # noqa: F401
