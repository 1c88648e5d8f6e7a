/*
 * Fills the grid of common tools and handles its buttons: coins, league points and tiers, ads,
 * notifications and forgetting the player. AddCommonButtons ties each caption to a handler, either
 * directly or through Leave. Resource, counter and season reward changes are enqueued as admin
 * commands, while scores, bots and tiers go to the league service. Warn guards destructive actions
 * with a question.
 */
namespace Studio.Game;

// The most frequently used tools.
public sealed partial class DeveloperSettingsDialog
{
    private const int TestNotificationSeconds = 11;
    private const string AdsDisabled = "admin_ads_disabled";

    private void AddCommonButtons()
    {
        AddButton(CommonToolsGrid, "Experiments", () => Leave(OnExperimentsClicked));
        AddButton(CommonToolsGrid, "Add Coins", OnAddCashClicked);
        AddButton(CommonToolsGrid, "+LeagueP", OnAddLeaguePointsClicked);
        AddButton(CommonToolsGrid, "-LeagueP", OnMinusLeaguePointsClicked);
        AddButton(CommonToolsGrid, "Fill League", OnFillLeagueClicked);
        AddButton(CommonToolsGrid, "End League", OnEndLeagueClicked);
        AddButton(CommonToolsGrid, "+League Tier", OnPlusLeagueTierClicked);
        AddButton(CommonToolsGrid, "-League Tier", OnMinusLeagueTierClicked);
        AddButton(CommonToolsGrid, "Inventory", () => Leave(OnInventoryClicked));
        AddButton(CommonToolsGrid, "Toggle Ads", OnToggleAdsClicked);
        AddButton(CommonToolsGrid, "Forget Me", OnForgetMeClicked, DangerousButtonColor);
        AddButton(CommonToolsGrid, "Bind Advertising ID", OnBindAdvertisingIdClicked);
        AddButton(CommonToolsGrid, "Push Notifs", () => Leave(OnTestPushNotifClicked));
        AddButton(CommonToolsGrid, "Send Local Notif", OnTestLocalNotifClicked);
        AddButton(CommonToolsGrid, "Panic", OnPanicClicked, DangerousButtonColor);
    }

    /// <summary>
    /// The handler returns void, so the dialog's task isn't awaited here but handed to WrapErrors.
    /// </summary>
    private static void OnExperimentsClicked() => ExperimentOverridesDialog.Display().WrapErrors();

    private static async Task OnAddCashClicked()
    {
        PlaySound();
        _log.Info("On add cash clicked");
        // The caption says coins, but the resource granted is KnownETs.Gems. If the command
        // throws, the line that logs its completion is skipped.
        await AdminCommand.ResourceGrant(KnownETs.Gems, 10000).Enqueue();
        _log.Info("Command completed");
    }

    private static Task OnAddLeaguePointsClicked() => AddLeaguePoints(2000);

    private static Task OnMinusLeaguePointsClicked() => AddLeaguePoints(-100);

    /// <summary>
    /// Takes a signed amount: one tap on +LeagueP sends 2000, which twenty taps on -LeagueP at -100
    /// each would balance.
    /// </summary>
    private static Task AddLeaguePoints(int points)
    {
        PlaySound();
        return ServiceLocator.Leagues.UpdateScore(points);
    }

    private static Task OnFillLeagueClicked()
    {
        PlaySound();
        return ServiceLocator.Leagues.AdminFillLeagueWithBots();
    }

    private static async Task OnEndLeagueClicked()
    {
        PlaySound();
        // CurrentSeason is read before the league is finished, so the rewards cleared are those of
        // the season that is about to end. Awaiting the command keeps the two steps in this order.
        await AdminCommand.ClearLeagueSeasonRewards(ServiceLocator.Leagues.Service.CurrentSeason).Enqueue();
        await ServiceLocator.Leagues.AdminFinishLeague();
    }

    private static Task OnPlusLeagueTierClicked()
    {
        PlaySound();
        return ServiceLocator.Leagues.AdminIncreaseLeague();
    }

    private static Task OnMinusLeagueTierClicked()
    {
        PlaySound();
        return ServiceLocator.Leagues.AdminDecreaseLeague();
    }

    private static void OnInventoryClicked() => InventoryDebugDialog.Display().WrapErrors();

    private async Task OnToggleAdsClicked()
    {
        PlaySound();
        Close();
        // Flips the counter: 0 becomes 1, and 1 or more becomes 0.
        await AdminCommand.SetCounter(AdsDisabled, GameState.Player.GetCounterValue(AdsDisabled) < 1 ? 1 : 0).Enqueue();
        _log.Info("Command completed");
    }

    /// <summary>
    /// Runs its body only once Warn has been confirmed. The identity is flushed before the restart,
    /// so that the game doesn't start again with the old one.
    /// </summary>
    private Task OnForgetMeClicked() => Warn(() =>
    {
        _log.Error("Forgetting Player");
        ServiceLocator.UserAccountManager.DangerFlushLocalIdentity();
        MainGame.Instance.Restart();
        return Task.CompletedTask;
    });

    /// <summary>Asks for confirmation before deleting all saved data. Reopens this dialog if the developer cancels.</summary>
    private async Task Warn(Func<Task> destroy)
    {
        // Closes before the question appears, which is why cancelling has to call Display. After a
        // confirmation the dialog stays closed; OnForgetMeClicked and OnStartOverClicked both end
        // by restarting the game.
        Close();
        if (await ConfirmDialog.DisplayAsync(
            ConfirmDisposition.Warning, Loc.alize("confirm_warning_header"), "This will delete ALL your saved data and start over", systemLayer: true))
        {
            await destroy();
        }
        else
        {
            Display();
        }
    }

    private static Task OnBindAdvertisingIdClicked() => ServiceLocator.UserAccountManager.BindAdvertisingId("WHVOWICZ");

    private static void OnTestPushNotifClicked() => PNTestDialog.Display();

    private static void OnTestLocalNotifClicked()
    {
        ServiceLocator.LocalNotifs.ScheduleLocalNotificationSeconds(TestNotificationSeconds, Loc.alize(LocalizationSheet.Notifications, "test_notif"));
        _log.Info($"Scheduled test local notif in {TestNotificationSeconds} seconds.");
    }

    private static void OnPanicClicked() => MainGame.Instance.Panic("debug panic", "debug panic body", "debug panic message", PanicSolution.Restart);
}
