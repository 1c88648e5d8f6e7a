using Studio.Engine;

namespace Studio.Game;

/// <summary>During a tutorial the back key only closes what that has opened. Else it goes to the topmost dialog, else to the scene, and in the end asks whether to quit.</summary>
public sealed partial class UIManager
{
    public void OnEscapePressed()
    {
        if (ServiceLocator.UXScripts.IsScriptActive && !IsDialogOpen)
        {
            return;
        }

        // The store's sheet is no dialog of the game, and lies above them.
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
            // What the player sees goes away by itself, and a question would stand above what comes.
            return;
        }
        else if (ActiveScene is { IsDestroyed: false } scene)
        {
            // While screens or scenes change, the key does nothing, as touches do.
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

    /// <summary>For how long no match is lost by the player's absence: those that wait for a turn now, and those that will.</summary>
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
