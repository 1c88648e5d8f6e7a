namespace Studio.Game;

/// <summary>Explains the rules of the seasons.</summary>
public sealed class ZomperSeasonsTutorialDialog : BaseDialog<ZomperSeasonsDialogParams>
{
    public static Task Display() => new ZomperSeasonsDialogParams(nameof(ZomperSeasonsTutorialDialog)).Open();
}
