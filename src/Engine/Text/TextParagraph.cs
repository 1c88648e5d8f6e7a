namespace Studio.Engine;

/// <summary>The pieces between two line feeds, in reading order.</summary>
internal sealed record TextParagraph(int Start, int End, bool IsRightToLeft, TextPiece[] Pieces);
