/*
 * Fills the dialog grid, a launcher for windows that are otherwise hard to reach. All buttons but
 * Achievements and Consent open their window through Leave, mostly with fixed sample values.
 * Opened chest first grants SampleRewards through Give, so that button changes the player's
 * record.
 */
namespace Studio.Game;

// Opens dialogs that players rarely see, or that aren't in use yet.
public sealed partial class DeveloperSettingsDialog
{
    /// <summary>
    /// Builds a new list with new grants on each read, so changing one of them can't affect the
    /// next tap.
    /// </summary>
    private static List<Grant> SampleRewards =>
    [
        FiftyCoins,
        new() { GrantType = GrantType.ResourceGrant, GrantSubjectId = KnownETs.ResourceUndoPowerUp, GrantAmount = 2 },
        new() { GrantType = GrantType.ResourceGrant, GrantSubjectId = KnownETs.ResourceSwap, GrantAmount = 1 },
    ];

    private void AddDialogButtons()
    {
        AddButton(DialogGrid, "Achievements", OnAchievementsClicked);
        AddButton(DialogGrid, "Consent", OnTestComplianceDialogClicked);
        AddButton(DialogGrid, "Tracking", () => Leave(static () => InterstitialPlanner.Display(new(new("developer"), "developer", KnownETs.FeatureATT))));
        AddButton(DialogGrid, "Opened chest", () => Leave(ShowOpenedChest));
        // The cast makes the lambda return a plain Task, whatever type Display itself returns.
        AddButton(DialogGrid, "Treasures", () => Leave(static () => (Task)CollectionSummaryDialog.Display()));
        AddButton(DialogGrid, "Cheer after turn", () => Leave(static () => FtueRewardDialog.Display(1)));
        AddButton(DialogGrid, "First match over", () => Leave(static () => (Task)FtueSoloCompleteDialog.Display()));
        AddButton(DialogGrid, "New tiles", () => Leave(NewTilesDialog.Display));
        AddButton(DialogGrid, "Screen name", () => Leave(static () => (Task)EditScreenNameDialog.Display()));
        // Price and canAfford are fixed, so the question treats 20 as affordable whatever the
        // player owns.
        AddButton(DialogGrid, "Price question", () => Leave(static () => (Task)ConfirmSpendDialog.Display("Sample Dialog", "Sample Body", 20, canAfford: true, "Cancel")));
        AddButton(DialogGrid, "Word leaderboard", () => Leave(static () => ShowScreen(MainScene.LetrixLeaderboardViewId)));
    }

    private static void OnAchievementsClicked() => DebugAchievementsDialog.Display();

    private static void OnTestComplianceDialogClicked() => ComplianceTestDialog.Display();

    /// <summary>Grants the rewards before the chest shows them.</summary>
    private static async Task ShowOpenedChest() => ChestOpenedDialog.Display([.. await Give([.. SampleRewards])]);
}
