using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// Handles the back key. It goes to the topmost dialog, else to the scene, which may ask whether to quit. During a tutorial, it only closes dialogs.
/// </summary>
public sealed partial class UIManager
{
    public void OnEscapePressed()
    {
        if (ServiceLocator.UXScripts.IsScriptActive && !IsDialogOpen)
        {
            return;
        }

        // The store's purchase sheet isn't a dialog of the game, and is above all of them.
        if (SystemCanvas.GetComponentsInChildren<DialogMotion>().LastOrDefault(motion => motion is { ClosesByKey: true, IsClosing: false }) is { } sheet)
        {
            sheet.Close?.Invoke();
        }
        else if (TopmostDialog is { } dialog)
        {
            dialog.OnEscapePressed();
        }
        else if (LoadingScreen.Instance is not null)
        {
            // The loading screen disappears by itself. A question would cover the screen that follows.
            return;
        }
        else if (ActiveScene is { IsDestroyed: false } scene)
        {
            // During transitions, the back key is ignored like touches.
            if (scene.InputEnabled)
            {
                scene.OnEscapePressed();
            }
        }
        else
        {
            BeginPromptQuit().WrapErrors();
        }
    }

    public async Task BeginPromptQuit()
    {
        if (await ConfirmDialog.DisplayAsync(
            ConfirmDisposition.Warning, Loc.alize("quit_prompt_header"), DescribeWait(), Loc.alize("leave_confirm"), Loc.alize("leave_cancel"), systemLayer: true))
        {
            GameApp.Current.Engine!.Quit();
        }
    }

    /// <summary>
    /// Tells the player how long they can be away without losing a match. Considers matches that are waiting for their turn now or will be.
    /// </summary>
    private static string DescribeWait()
    {
        if (ServiceLocator.Social.Matches?.Formats.GetValueOrDefault(GameMatchManager.GameFormatDefault) is not { EnableExpiry: true } format)
        {
            return Loc.alize("quit_prompt_body");
        }

        long me = GameState.Player.Id;
        var time = TimeSpan.FromSeconds(ServiceLocator.Matches.GetAll()
            .Where(match => match.ActivePlayer == me).Select(match => match.SecondsTillExpires).Where(left => left > 0).Append(format.ExpirySeconds).Min());
        return Loc.alize("quit_prompt_time", "time", time.Days > 0 ? StringUtils.FormatDays(time.Days) : StringUtils.FormatTime(time, 1));
    }
}
