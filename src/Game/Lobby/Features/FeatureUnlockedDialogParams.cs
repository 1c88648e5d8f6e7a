namespace Studio.Game;

/// <summary>Which feature is announced, and how.</summary>
public sealed class FeatureUnlockedDialogParams : BaseDialogParams
{
    public required int FeatureEtid { get; init; }

    public required FeatureUnlockedPrompt Prompt { get; init; }
}
