namespace Studio.Game;

/// <summary>How the letters of a text come in.</summary>
public enum LetterEntrance
{
    Pop,
    Rise,
    Type,
}
