namespace Studio.Game;

/// <summary>An unsolicited advert or prompt that may be shown now.</summary>
/// <param name="AdPrompt">The result of the pacing check, with its reason.</param>
/// <param name="Context">Where in the game it is shown.</param>
/// <param name="EntityTemplateId">The template that defines its pacing and its dialog.</param>
public sealed record InterstitialResult(AdTuningComponent.AdPromptResult AdPrompt, string Context, int EntityTemplateId)
{
    /// <summary>The template used for pacing, if different: a limited-time offer can have its own.</summary>
    public int PacedEtid { get; init; } = EntityTemplateId;

    /// <summary>True if this is an offer for money. These share a cooldown.</summary>
    public bool IsOffer => ET.Get(PacedEtid)?.Components?.AdTuning?.SharedCooldowns.Count > 0;

    /// <summary>True if the offer is about something the player needs now, or can't get again later.</summary>
    public bool FitsMoment { get; init; }

    public XPromo? XPromo { get; init; }

    /// <summary>Shown if the player declines this one.</summary>
    public InterstitialResult? NestedResult { get; init; }
}
