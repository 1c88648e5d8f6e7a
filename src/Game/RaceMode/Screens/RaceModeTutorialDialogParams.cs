namespace Studio.Game;

/// <summary>Asks what the race is about.</summary>
public sealed class RaceModeTutorialDialogParams : BaseDialogParams<bool>
{
    public RaceModeTutorialDialogParams() => AssetName = "UI/RaceMode/" + nameof(RaceModeTutorialDialog);
}
