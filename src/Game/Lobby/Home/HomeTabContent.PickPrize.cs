namespace Studio.Game;

// What there is to tell of pick-a-prize.
public sealed partial class HomeTabContent
{
    /// <summary>Announces the game, greets a new run, or reminds of one that was not played; who wants to goes there.</summary>
    private static async Task<bool> TellOfPickPrize()
    {
        if (PickPrizeNewFeatureDialog.ShouldDisplay)
        {
            await Play(await PickPrizeNewFeatureDialog.Display(), "new_feature");
            return true;
        }

        if (PickPrizeLandingDialog.ShouldDisplay)
        {
            await Play(true, "auto_popup");
            return true;
        }

        if (PickPrizeReminderDialog.ShouldDisplay())
        {
            await Play(await PickPrizeReminderDialog.Display(), "reminder_popup");
            return true;
        }

        return false;

        static Task Play(bool isWanted, string source) => isWanted ? ServiceLocator.PickPrize.BeginPlay(source) : Task.CompletedTask;
    }
}
