/*
 * Fills the record grid with tools that change the player's progress: coins, streaks, daily bonus
 * and puzzle, tutorials and foreign keys. Many handlers enqueue a single command, or name an
 * action for Act, and return its task. Skipping the tutorials and starting over also restart the
 * game, and there the order of the steps matters, because the changes have to come before the
 * restart.
 */
namespace Studio.Game;

// Tools that change the player record.
public sealed partial class DeveloperSettingsDialog
{
    /// <summary>
    /// Length of each of the two pauses in OnSkipFtueClicked, so the restart follows the finished
    /// SkipFtue command by about one second.
    /// </summary>
    private const double SavingSeconds = 0.5;

    private void AddRecordButtons()
    {
        AddButton(RecordGrid, "Zero coins", OnZeroCoinsClicked);
        AddButton(RecordGrid, "Expiring swaps", OnAddExpiringSwaps);
        AddButton(RecordGrid, "Fill piggy bank", OnFillPiggy);
        AddButton(RecordGrid, "Reset daily bonus", OnRestDailyBonusClicked);
        AddButton(RecordGrid, "New daily puzzle", OnNewDailyPuzzleClicked);
        AddButton(RecordGrid, "Letter cheat", OnLetterCheatClicked);
        AddButton(RecordGrid, "Set win streak", () => SetStreak(isLoseStreak: false));
        AddButton(RecordGrid, "Set lose streak", () => SetStreak(isLoseStreak: true));
        AddButton(RecordGrid, "Skip first matches", static () => SkipFtueGamesCommand.Create().Enqueue());
        AddButton(RecordGrid, "Skip tutorials", OnSkipFtueClicked);
        AddButton(RecordGrid, "Lock features again", static () => Act("ResetFeatureUnlocks"), DangerousButtonColor);
        AddButton(RecordGrid, "Reset seasons", static () => ResetZomperSeasonsCommand.Create().Enqueue(), DangerousButtonColor);
        AddButton(RecordGrid, "Free chest", () => Leave(OnFreeChest));
        AddButton(RecordGrid, "Test command", OnCommandTestClicked);
        AddButton(RecordGrid, "Add foreign key", OnAddRandomForeignKeyClicked);
        AddButton(RecordGrid, "Set foreign keys", OnSetForeignKeyMapClicked);
        AddButton(RecordGrid, "Start over", OnStartOverClicked, DangerousButtonColor);
    }

    private static Task OnZeroCoinsClicked() => AdminCommand.ZeroCoins().Enqueue();

    private static Task OnAddExpiringSwaps() => Act("AddExpiringSwaps");

    private static Task OnFillPiggy() => ServiceLocator.PiggyBank.Fill(100);

    private static Task OnRestDailyBonusClicked() => AdminCommand.ResetDailyBonus().Enqueue();

    /// <summary>
    /// Act is awaited first because its result holds the grants that the chest then shows.
    /// </summary>
    private static async Task OnFreeChest() => await ChestOverlayDialog.Display("wood", (await Act("FreeChest")).Given, systemDialog: false);

    private static Task OnNewDailyPuzzleClicked() => AdminCommand.AdvanceDailyPuzzle(1).Enqueue();

    private static Task OnLetterCheatClicked() => AdminCommand.ToggleLetterCheat().Enqueue();

    private static async Task SetStreak(bool isLoseStreak)
    {
        // Invalid input gives null and fails the pattern, as does a negative number: -1 sends
        // nothing, while 0 is sent.
        if (await NumberEntry.Ask<int>() is { } streak and >= 0)
        {
            await SetStreakCommand.Create(isLoseStreak, streak).Enqueue();
        }
    }

    /// <summary>Skips the tutorials, saves the changes that they have held back, and restarts the game.</summary>
    private static async Task OnSkipFtueClicked()
    {
        // Has to come before the script is completed and SkipFtue is enqueued, so that their
        // changes can be saved as well.
        ServiceLocator.SimulationManager.PersistenceEnabled = true;
        ServiceLocator.UXScripts.ForceCompleteCurrentScript();
        await AdminCommand.SkipFtue().Enqueue();
        await GameApp.Current.Waits.Seconds(SavingSeconds);
        // Suspended between the two pauses: the first leaves time for saving, the second lets the
        // simulation come to rest before the restart.
        ServiceLocator.SimulationManager.Suspend();
        await GameApp.Current.Waits.Seconds(SavingSeconds);
        MainGame.Instance.Restart();
    }

    private static async Task OnCommandTestClicked()
    {
        _log.Info("Creating command test");
        await AdminCommand.TestCounter("test_counter", 2).Enqueue();
        _log.Info("Command completed");
    }

    private static Task OnAddRandomForeignKeyClicked() => SetForeignGameStateKeyCommand.Create(Anything("testkey"), Anything("testvalue")).Enqueue();

    /// <summary>
    /// The index initialisers overwrite instead of throwing on a duplicate. Should both keys come
    /// out alike, as testkey with 25 and testkey2 with 5 both give testkey25, the map holds one
    /// entry.
    /// </summary>
    private static Task OnSetForeignKeyMapClicked() => SetForeignGameStateCommand.Create(new Dictionary<string, string>
    {
        [Anything("testkey")] = Anything("testvalue"),
        [Anything("testkey2")] = Anything("testvalue"),
    }).Enqueue();

    /// <summary>
    /// Appends a number from 0 to 999 without padding, such as testkey7, so repeated taps usually
    /// use different keys but can hit the same one.
    /// </summary>
    private static string Anything(string name) => $"{name}{GameApp.Current.Random.Next(1000)}";

    private Task OnStartOverClicked() => Warn(async () =>
    {
        _log.Error("Resetting player account!");
        // Awaited so that the reset is finished before the game restarts.
        await ServiceLocator.SimulationManager.Reset();
        MainGame.Instance.Restart();
    });
}
