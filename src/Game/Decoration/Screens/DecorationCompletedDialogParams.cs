namespace Studio.Game;

/// <summary>What a world has brought, and its picture.</summary>
public sealed class DecorationCompletedDialogParams : BaseDialogParams<bool>
{
    public DecorationCompletedDialogParams()
    {
        Result = true;
    }

    public required IReadOnlyList<Grant> Rewards { get; init; }

    public required AssetRef Image { get; init; }
}
