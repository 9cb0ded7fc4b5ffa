#!/usr/bin/python3 -B
"""Makes all sounds anew, as OGG files in content/bundles. Takes a minute, and needs oggenc (vorbis-tools)."""
import effects  # noqa: F401
import music  # noqa: F401
