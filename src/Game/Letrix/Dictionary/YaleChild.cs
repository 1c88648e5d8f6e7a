using System.Runtime.InteropServices;

namespace Studio.Game;

/// <summary>An edge of a graph: the node that it leads to, and the place of its letter in the alphabet. Packed, since there are many.</summary>
[StructLayout(LayoutKind.Sequential, Pack = 2)]
public readonly record struct YaleChild(int Index, ushort CharIndex);
