namespace Studio.Game;

/// <summary>An edge of a graph: the place of its letter in the alphabet, and the node that it leads to.</summary>
public readonly record struct YaleChild(int Index, ushort CharIndex);
