namespace Studio.Game;

public sealed class DuelJourneyOutOfLivesDialogParams : BaseDialogParams<bool>
{
    public DuelJourneyOutOfLivesDialogParams() => AssetName = "UI/DuelJourney/" + nameof(DuelJourneyOutOfLivesDialog);
}
