namespace Studio.Game;

/// <summary>Parameters of <see cref="AdLadderDialog"/>.</summary>
public sealed class AdLadderDialogParams : BaseDialogParams<bool>
{
    public required int AdLadderEtid { get; init; }
}
