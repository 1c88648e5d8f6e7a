namespace Studio.Game;

/// <summary>Asks how leagues work.</summary>
public sealed class LeagueTutorialDialogParams : BaseDialogParams<bool>
{
    public LeagueTutorialDialogParams()
    {
        AssetName = "UI/Leagues/" + nameof(LeagueTutorialDialog);
        Result = true;
    }
}
