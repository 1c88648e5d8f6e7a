namespace Studio.Game;

/// <summary>The action of a message's button.</summary>
public enum MOTDActionType
{
    None = 0,
    Claim = 1,
    Support = 2,
    URL = 3,
}
