/*
 * Replaces the player's stored race with a running round of the same configuration and tier, whose
 * rivals are drawn from the bots.
 */
using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

/// <summary>Starts a round against randomly drawn rivals. Does nothing if a round is running or its prize is pending.</summary>
public sealed partial class RaceModeStartRoundCommand : ISimpleCommand, ICommandFinal
{
    private const int Rivals = 4;

    private static readonly Logger _log = Logger.For<RaceModeStartRoundCommand>();

    public static PlayerCommand Create() => new() { RaceModeStartRound = new() };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info("Executing RaceModeStartRound command.");
        var last = RaceModeManager.GetState(player, now);
        if (last.ConfigIndex < 0 || last.IsOpen(now))
        {
            return PlayerCommandResult.OK();
        }

        // Timestamp.FromDateTime throws unless the time is in UTC, so this needs a UTC value for
        // now.
        var round = new RaceModeState
        {
            ConfigIndex = last.ConfigIndex,
            TierIndex = last.TierIndex,
            StartedAt = Timestamp.FromDateTime(now),
            EndsAt = Timestamp.FromDateTime(now.AddSeconds(RaceModeManager.GetConfig(last.ConfigIndex)!.RoundDuration)),
        };
        // Seeded from the start time, so that the same time and bot list give the same rivals.
        var random = new Random(round.StartedAt.Nanos);
        List<long> free = [.. ServiceLocator.Social.Bots.BotPlayerIds];
        // Drawn ids leave the list, so none is drawn twice; if only 3 are available, the round
        // gets 3.
        while (free.Count > 0 && round.BotIds.Count < Rivals)
        {
            int index = random.Next(free.Count);
            round.BotIds.Add(free[index]);
            free.RemoveAt(index);
        }

        player.RaceModeState = round;
        // Without this, ShowMatchEndProgress would skip the next win if an earlier one had already
        // set the flag.
        player.Flags.Remove(RaceModeManager.MatchEndFlag);
        return PlayerCommandResult.OK();
    }
}
