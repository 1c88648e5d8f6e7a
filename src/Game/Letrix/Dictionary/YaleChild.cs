using System.Runtime.InteropServices;

namespace Studio.Game;

/// <summary>
/// An edge of a graph: the index of the node it leads to, and the index of its letter in the alphabet. Packed, since there are many.
/// </summary>
[StructLayout(LayoutKind.Sequential, Pack = 2)]
public readonly record struct YaleChild(int Index, ushort CharIndex);
