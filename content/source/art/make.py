#!/usr/bin/python3 -B
"""Draws all pictures anew, as SVG into content/app. Needed after a change here or of the colours in Style.xml."""
import icons  # noqa: F401
import kitchen  # noqa: F401
import widgets  # noqa: F401
