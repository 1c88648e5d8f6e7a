/*
 * Fills the word grid with word level dialogs, power-ups and help windows, opened through Leave
 * with fixed sample values. Two handlers go further: TakeExtraLetter charges gems once its dialog
 * is accepted, and ScoreDailyPuzzle sends a score and then shows the matching reward.
 */
namespace Studio.Game;

// Tools for word levels, and dialogs of boards that the game doesn't include.
public sealed partial class DeveloperSettingsDialog
{
    /// <summary>
    /// Used for the score sent, the reward looked up and the text shown, so the three agree.
    /// </summary>
    private const int Stars = 3;

    private void AddWordButtons()
    {
        AddButton(WordGrid, "Word levels", () => Leave(static () => (Task)WordLevelsDialog.Display().Promise.Task));
        AddButton(WordGrid, "First stage", () => Leave(static () => (Task)StageDetailsDialog.Display(ET.Get(ET.IdOf(WordStageComponent.IdToEtid(1)))!)));
        AddButton(WordGrid, "Bonus words", () => Leave(static () => (Task)BonusWordsDialog.Display(["mage", "gam"])));
        AddButton(WordGrid, "Extra letter", () => Leave(TakeExtraLetter));
        // Differs from the next button only in forceFree; both pass 20.
        AddButton(WordGrid, "Undo for gems", () => Leave(static () => (Task)UndoPowerupDialog.Display(forceFree: false, 20)));
        AddButton(WordGrid, "Undo for free", () => Leave(static () => (Task)UndoPowerupDialog.Display(forceFree: true, 20)));
        AddButton(WordGrid, "Daily puzzle: 3 stars", ScoreDailyPuzzle);
        AddButton(WordGrid, "Help: challenge", () => Leave(static () => (Task)DailyChallengeHelpDialog.Display()));
        AddButton(WordGrid, "Help: stars", () => Leave(static () => (Task)new DailyChallengeHelpDialogParameters(isMeta: true).Open()));
        AddButton(WordGrid, "Help: rolls", () => Leave(static () => (Task)YatzyRollHelpDialog.Display()));
        AddButton(WordGrid, "Help: bonus roll", () => Leave(static () => (Task)YatzyBonusRollHelpDialog.Display()));
        AddButton(WordGrid, "Help: bonus", () => Leave(static () => (Task)YatzyBonusHelpDialog.Display(63)));
        AddButton(WordGrid, "Help: multiplier", () => Leave(static () => (Task)YatzyRowMultiplierHelpDialog.Display()));
        AddButton(WordGrid, "Help: golden day", () => Leave(static () => (Task)TornivoGoldenHelpDialog.Display()));
    }

    private static async Task TakeExtraLetter()
    {
        if (await ExtraLetterPowerupDialog.Display())
        {
            // The charge is a grant of a negative amount. It is awaited before the event is
            // raised, so a command that throws brings no extra letter.
            await GrantResourceCommand.Create(KnownETs.Gems, -ExtraLetterPowerupDialog.Cost, Source, null).Enqueue();
            ExtraLetterPowerUpViewEvent.Raise();
        }
    }

    /// <summary>Only imported player records contain a daily puzzle.</summary>
    private static async Task ScoreDailyPuzzle()
    {
        // Without a daily puzzle in the record, level 0 is sent.
        await AdminCommand.SetDailyPuzzleScore(GameState.Player.DailyPuzzle?.LevelId ?? 0, Stars).Enqueue();
        // Null means that there's no reward for this record, which the alert reports as "There is
        // none".
        var reward = WordLevelPersistentState.GetDailyPuzzleReward(GameState.Player, Stars);
        await AlertDialog.Display("Daily puzzle", reward is null ? "There is none" : $"{Stars} stars bring {reward.GrantAmount} gems", "OK", systemLayer: true);
    }
}
