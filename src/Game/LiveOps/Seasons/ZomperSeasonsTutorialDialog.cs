/*
 * Opens the rules without making the caller wait; WrapErrors takes the unawaited task.
 */
namespace Studio.Game;

/// <summary>The rules of the seasons.</summary>
public sealed class ZomperSeasonsTutorialDialog : BaseDialog<ZomperSeasonsDialogParams>
{
    public static void Display() => new ZomperSeasonsDialogParams(nameof(ZomperSeasonsTutorialDialog)).Open().WrapErrors();
}
