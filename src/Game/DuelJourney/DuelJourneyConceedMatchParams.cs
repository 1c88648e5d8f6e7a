namespace Studio.Game;

public sealed class DuelJourneyConceedMatchParams : BaseDialogParams<bool>
{
    public DuelJourneyConceedMatchParams() => AssetName = "UI/DuelJourney/" + nameof(DuelJourneyConceedMatchDialog);

    /// <summary>The journey that the duel belongs to.</summary>
    public required long EventId { get; init; }
}
