namespace Studio.Game;

// The question whether adverts may follow the player through other apps. Only some devices ask for it, so nothing plans it here.
public static partial class InterstitialPlanner
{
    /// <summary>Asks the device to ask the player; true when he agrees.</summary>
    /// <param name="context">The moment of the game, for analytics.</param>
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

    /// <summary>Explains what it is about and then lets the device ask, or lets it ask at once. True when the player wants to be asked.</summary>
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
