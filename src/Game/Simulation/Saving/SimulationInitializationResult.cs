namespace Studio.Game;

/// <summary>How loading or creating the player's record ended.</summary>
public sealed class SimulationInitializationResult
{
    /// <summary>A player is ready.</summary>
    public bool Successful { get; set; }

    public Player? PlayerState { get; set; }

    /// <summary>The save was written by a newer version of the app than this one.</summary>
    public bool UpgradeRequired { get; set; }

    public bool DidCreateNewPlayer { get; set; }

    /// <summary>Why there is no player.</summary>
    public string ErrorMessage { get; set; } = "";
}
