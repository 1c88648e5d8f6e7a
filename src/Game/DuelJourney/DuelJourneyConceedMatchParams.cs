namespace Studio.Game;

public sealed class DuelJourneyConceedMatchParams : BaseDialogParams<bool>
{
    public DuelJourneyConceedMatchParams() => AssetName = "UI/DuelJourney/" + nameof(DuelJourneyConceedMatchDialog);

    /// <summary>The journey of the duel.</summary>
    public required long EventId { get; init; }
}
