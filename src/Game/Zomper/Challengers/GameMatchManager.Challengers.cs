/*
 * Brings the player's list of challengers up to date in a fixed order: expired challenges are
 * removed, scheduled ones that are due become matches, new matches fill the list up to the
 * minimum, and the coming days are planned afresh. Changes go through enqueued commands that
 * address a challenger by its index, so each one is awaited before the next index is used. Without
 * local bots, the first loop empties the list and nothing else happens.
 */
namespace Studio.Game;

// Local bots that challenge the player, today or in the coming days.
public sealed partial class GameMatchManager
{
    private const int MostChallengers = 5;
    private const int LeastChallengers = 3;
    internal const int DaysAhead = 7;
    private const int StartedMatches = 2;

    /// <summary>Activates the challengers that are due, removes expired ones, and schedules new ones for the coming days.</summary>
    public async Task HandleBotMatchChallengers()
    {
        var challengers = GameState.Player.BotMatchChallengers;
        int active = 0;
        // Runs backwards because a removal shifts the later indices, which have already been
        // handled.
        for (int i = challengers.Count - 1; i >= 0; i--)
        {
            if (HasLocalBots && challengers[i].IsScheduled)
            {
                continue;
            }

            // For an activated challenger the timestamp is its expiry. If it is missing, the
            // comparison is false and the challenger is removed.
            if (HasLocalBots && GameTime.Now < challengers[i].Timestamp?.ToDateTime())
            {
                active++;
                continue;
            }

            await RemoveBotMatchChallengerCommand.Create(i).Enqueue();
        }

        if (!HasLocalBots)
        {
            return;
        }

        for (int i = challengers.Count - 1; i >= 0; i--)
        {
            if (!challengers[i].IsScheduled)
            {
                continue;
            }

            if (GameTime.Now >= challengers[i].Timestamp?.ToDateTime() && active < MostChallengers)
            {
                // If no match could be created, the challenger stays scheduled and the next call
                // tries again.
                active += await Activate(i) ? 1 : 0;
            }
            else
            {
                // Challengers that aren't due yet are removed too, because ScheduleChallengers
                // adds a full set for days 1 to 7.
                await RemoveBotMatchChallengerCommand.Create(i).Enqueue();
            }
        }

        // With one active challenger, up to two more are created. Missing stats make the condition
        // false.
        for (; GameState.Player.PlayerStats?.GamesStarted >= StartedMatches && active < LeastChallengers; active++)
        {
            if (!await Activate(-1))
            {
                break;
            }
        }

        await ScheduleChallengers();
    }

    /// <summary>Creates the match of a scheduled challenger, or of a new one if the index is negative.</summary>
    private static async Task<bool> Activate(int challengerIndex)
    {
        long bot = challengerIndex < 0 ? 0 : GameState.Player.BotMatchChallengers[challengerIndex].BotId;
        if (await ServiceLocator.Zomper.CreateMatch(forceBotMatch: true, bot) is not { } matchId)
        {
            return false;
        }

        await ActivateBotMatchChallengerCommand.Create(challengerIndex, matchId).Enqueue();
        return true;
    }

    private static async Task ScheduleChallengers()
    {
        if (ServiceLocator.Social.Bots.BotPlayerIds.Count == 0)
        {
            return;
        }

        var chosen = new List<long>();
        for (int day = 1; day <= DaysAhead; day++)
        {
            long bot = ZomperGameManager.ChooseBot();
            chosen.Add(bot);
            await ScheduleBotMatchChallengerCommand.Create(day * Day, bot).Enqueue();
        }

        ServiceLocator.Social.Profiles.LoadPlayerProfiles(chosen).WrapErrors();
    }
}
