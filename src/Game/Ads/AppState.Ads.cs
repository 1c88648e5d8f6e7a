namespace Studio.Game;

public sealed partial class AppState
{
    /// <summary>When something came up last that the player had not asked for, by the app's own clock.</summary>
    public double LastPromptTime { get; set; } = double.MinValue;

    /// <inheritdoc cref="InterstitialPlanner.IsSilent"/>
    public bool ArePromptsSilent { get; set; }

    /// <summary>How many adverts were shown in this run, so that each one is another.</summary>
    public int AdvertsShown { get; set; }
}
