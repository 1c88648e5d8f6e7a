/*
 * Points the dialog to its asset under UI/DuelJourney on construction.
 */
namespace Studio.Game;

public sealed class DuelJourneyTutorialDialogParams : BaseDialogParams<bool>
{
    public DuelJourneyTutorialDialogParams() => AssetName = "UI/DuelJourney/" + nameof(DuelJourneyTutorialDialog);
}
