namespace Studio.Game;

// The sign-up with an external partner that pays players, and the reward for it.
public sealed partial class Player
{
    private const string FreecashStatus = "freecash_status";
    private const string FreecashFromShop = "freecash_fromshop";
    private const int SignUpStarted = 1;
    private const int Rewarded = 2;
    private const int SignUpWaitMs = 2000;

    /// <summary>Opens the partner's sign-up page and then rewards the player. The partner doesn't confirm sign-ups.</summary>
    /// <param name="source">"shop", or the dialog from which the player came.</param>
    public async Task FreecashSignUpFlow(string source)
    {
        await SetFlagCommand.Create(FreecashStatus, SignUpStarted).Enqueue();
        if (source == "shop")
        {
            await SetFlagCommand.Create(FreecashFromShop, 1).Enqueue();
        }

        Stats.Count(StatsAction.freecash_sign_up, (StatsProp.source, source));
        WebPage.Open(GetFreecashLink(source));
        await GameApp.Current.Waits.Milliseconds(SignUpWaitMs);
        await FreecashCheck();
    }

    /// <summary>Grants the reward for a started sign-up. Returns false if there is none.</summary>
    public async Task<bool> FreecashCheck()
    {
        if (GameState.Player?.GetFlag(FreecashStatus, -1) != SignUpStarted)
        {
            return false;
        }

        await FreecashReward();
        return true;
    }

    /// <summary>Grants the reward and shows it. If the tuning has no reward, the sign-up stays pending.</summary>
    public async Task FreecashReward()
    {
        var grant = GameState.Player.GetFlag(FreecashFromShop, 0) == 1 ? Tuning.FreecashSignUpShopReward : Tuning.FreecashSignUpDialogReward;
        if (grant is null)
        {
            _log.Error("The tuning has no reward for signing up with the partner");
            return;
        }

        var marked = await SetFlagCommand.Create(FreecashStatus, Rewarded).Enqueue();
        if (marked.Successful && (await FreecashGrantCommand.Create(grant).Enqueue()).Successful)
        {
            await SingleRewardCelebrationDialog.Display(grant, Loc.alize("freecash_reward_message"), false);
        }
    }

    private static string GetFreecashLink(string source)
    {
        var remote = ServiceLocator.RemoteConfiguration;
        var environment = Environment.Current;
        string clickId = $"{environment.AppId}:{GameState.Player.Id}";
        string incentive = ServiceLocator.Adjust.IsIncentivized ? "incent" : "nonincent";
        return remote.GetString("freecash_link", GameApp.Current.Settings.FreecashLink)
            + $"&utm_campaign={remote.GetString("freecash_campaign_android", "")}&click_id={clickId}"
            + $"&sub1={remote.GetString("freecash_sub1_android", "")}&sub2={source}&sub3={incentive}&account_id={clickId}"
            + $"&gaid={(ServiceLocator.Compliance.AllowsAdvertisingId ? environment.AdvertisingId : "")}&asid={environment.AndroidAppSetId}";
    }
}
