/*
 * Moves elapsed session time into the player's totals in steps. Each run adds the seconds since
 * SessionTime and then sets SessionTime to now, so no stretch is counted twice.
 * StartSessionCommand sets the first SessionTime; without one, Run changes nothing and still
 * returns OK.
 */
using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

/// <summary>Adds the time since the start of the session, or since the last run of this command, to the player's total playing time.</summary>
public sealed partial class BankSessionTimeCommand : ISimpleCommand
{
    private static readonly Logger _log = Logger.For<BankSessionTimeCommand>();

    public static PlayerCommand Create() => new() { BankSessionTime = new BankSessionTimeCommand() };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        if (player.SessionTime is { } start)
        {
            Bank(player, now, start.ToDateTime());
        }

        return PlayerCommandResult.OK();
    }

    private static void Bank(Player player, DateTime now, DateTime start)
    {
        // If the clock was set back, nothing is added, since a negative span would lower the
        // total; counting restarts from now.
        if (now < start)
        {
            _log.Error("Player session time was in the future");
            player.SessionTime = Timestamp.FromDateTime(now);
            return;
        }

        long elapsed = (long)(now - start).TotalSeconds;
        player.SessionSeconds += elapsed;
        player.SessionTime = Timestamp.FromDateTime(now);
        _log.Info($"Banked {elapsed} seconds of session time - total played is {player.SessionSeconds}");

        // Presentations with a running timer are measured from that timer, which may differ from
        // the session's start.
        foreach (var presentation in player.ForcedPresentations.Values.Where(p => p.SessionTimer is not null))
        {
            presentation.SessionSeconds += (int)(now - presentation.SessionTimer.ToDateTime()).TotalSeconds;
            presentation.SessionTimer = Timestamp.FromDateTime(now);
        }
    }
}
