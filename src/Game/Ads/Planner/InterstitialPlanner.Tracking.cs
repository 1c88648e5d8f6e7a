namespace Studio.Game;

// Asks whether adverts may track the player across apps. Only some devices require this, so it is never planned here.
public static partial class InterstitialPlanner
{
    /// <summary>Shows the device's tracking permission prompt. Returns true if the player agrees.</summary>
    /// <param name="context">Where in the game the prompt is shown, for analytics.</param>
    public static async Task<bool> DoAdjustNativeAttPrompt(string context)
    {
        bool isAllowed = await ServiceLocator.Adjust.DoATTPrompt();
        if (isAllowed)
        {
            GameApp.Current.AdNetwork.AllowsTracking = true;
        }

        Stats.Count(StatsAction.att_result, (StatsProp.accepted, isAllowed), (StatsProp.context, context));
        return isAllowed;
    }

    /// <summary>
    /// Shows the device's permission prompt, either directly or after an explanation. Returns true if the player agreed to be asked.
    /// </summary>
    private static async Task<bool> DoAttPrompt(InterstitialResult result)
    {
        Stats.Count(StatsAction.att_prompt, (StatsProp.context, result.Context));
        if (GameState.Player.GetExperimentVariant(ExperimentNames.IdfaBackgroundPrompt, 0) >= 1)
        {
            await ATTBackgroundPromptDialog.Display(result.Context);
            return false;
        }

        if (!await ATTSoftPromptDialog.Display())
        {
            GameApp.Current.AdNetwork.AllowsTracking = false;
            Stats.Count(StatsAction.att_prompt_soft_cancel, (StatsProp.context, result.Context));
            return false;
        }

        Stats.Count(StatsAction.att_prompt_soft_accept, (StatsProp.context, result.Context));
        await DoAdjustNativeAttPrompt(result.Context);
        return true;
    }
}
