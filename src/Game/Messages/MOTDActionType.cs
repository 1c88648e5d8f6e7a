namespace Studio.Game;

/// <summary>What the button of a message does.</summary>
public enum MOTDActionType
{
    None = 0,
    Claim = 1,
    Support = 2,
    URL = 3,
}
