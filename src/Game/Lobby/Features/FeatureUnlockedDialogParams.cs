/*
 * Carries the feature's id and its chosen prompt from Display to the dialog.
 */
namespace Studio.Game;

/// <summary>Parameters of <see cref="FeatureUnlockedDialog"/>.</summary>
public sealed class FeatureUnlockedDialogParams : BaseDialogParams
{
    public required int FeatureEtid { get; init; }

    public required FeatureUnlockedPrompt Prompt { get; init; }
}
