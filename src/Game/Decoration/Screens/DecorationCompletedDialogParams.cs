/*
 * Hands the dialog its rewards and picture, and presets the result to true because the dialog sets
 * no other.
 */
namespace Studio.Game;

/// <summary>Parameters of <see cref="DecorationCompletedDialog"/>.</summary>
public sealed class DecorationCompletedDialogParams : BaseDialogParams<bool>
{
    public DecorationCompletedDialogParams()
    {
        Result = true;
    }

    public required IReadOnlyList<Grant> Rewards { get; init; }

    public required AssetRef Image { get; init; }
}
