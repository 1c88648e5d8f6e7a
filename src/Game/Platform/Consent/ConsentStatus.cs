namespace Studio.Game;

/// <summary>The status of the player's consent to adverts.</summary>
public enum ConsentStatus
{
    Unknown = 0,
    NotRequired = 1,
    Required = 2,

    /// <summary>The player has either agreed or refused.</summary>
    Obtained = 3,
}
