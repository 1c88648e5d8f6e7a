namespace Studio.Game;

public sealed class DuelJourneyBossDefeatedDialogParams : BaseDialogParams<bool>
{
    public DuelJourneyBossDefeatedDialogParams() => AssetName = "UI/DuelJourney/" + nameof(DuelJourneyBossDefeatedDialog);

    public required DuelJourneyLocalComponent.Types.Character Boss { get; init; }
}
