namespace Studio.Game;

/// <summary>Something that may come up now without the player having asked for it.</summary>
/// <param name="AdPrompt">Why it may.</param>
/// <param name="Context">The moment of the game.</param>
/// <param name="EntityTemplateId">The template by which it is paced and shown.</param>
public sealed record InterstitialResult(AdTuningComponent.AdPromptResult AdPrompt, string Context, int EntityTemplateId)
{
    /// <summary>The template whose record it counts in, where it isn't its own: each limited offer has a pace of its own.</summary>
    public int PacedEtid { get; init; } = EntityTemplateId;

    /// <summary>It wants the player's money, as others that wait for each other do.</summary>
    public bool IsOffer => ET.Get(PacedEtid)?.Components?.AdTuning?.SharedCooldowns.Count > 0;

    /// <summary>It is about something that the player lacks now, or never gets again.</summary>
    public bool FitsMoment { get; init; }

    public XPromo? XPromo { get; init; }

    /// <summary>Comes if the player declines this one.</summary>
    public InterstitialResult? NestedResult { get; init; }
}
