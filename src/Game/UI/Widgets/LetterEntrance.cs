namespace Studio.Game;

/// <summary>The animation with which the letters of a text appear.</summary>
public enum LetterEntrance
{
    Pop,
    Rise,
    Type,
}
