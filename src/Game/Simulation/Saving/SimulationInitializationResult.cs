namespace Studio.Game;

/// <summary>The result of loading or creating the player record.</summary>
public sealed class SimulationInitializationResult
{
    /// <summary>True if the player is ready.</summary>
    public bool Successful { get; set; }

    public Player? PlayerState { get; set; }

    /// <summary>True if the save was written by a newer version of the app.</summary>
    public bool UpgradeRequired { get; set; }

    public bool DidCreateNewPlayer { get; set; }

    /// <summary>The reason why there is no player.</summary>
    public string ErrorMessage { get; set; } = "";
}
