namespace Studio.Game;

/// <summary>What is known of the player's consent to adverts.</summary>
public enum ConsentStatus
{
    Unknown = 0,
    NotRequired = 1,
    Required = 2,

    /// <summary>The player has answered, by yes or no.</summary>
    Obtained = 3,
}
