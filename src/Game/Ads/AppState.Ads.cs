namespace Studio.Game;

public sealed partial class AppState
{
    /// <summary>When the last unsolicited advert or prompt was shown, in seconds of the app's clock.</summary>
    public double LastPromptTime { get; set; } = double.MinValue;

    /// <inheritdoc cref="InterstitialPlanner.IsSilent"/>
    public bool ArePromptsSilent { get; set; }

    /// <summary>The number of adverts shown in this run. It selects the next one, so that they alternate.</summary>
    public int AdvertsShown { get; set; }
}
