/*
 * Adds a bot's future challenge to the end of the player's list, without a match yet.
 * HandleBotMatchChallengers turns it into one when its time has come.
 */
using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

/// <summary>Schedules a challenge by a bot.</summary>
public sealed partial class ScheduleBotMatchChallengerCommand : ISimpleCommand
{
    private static readonly Logger _log = Logger.For<ScheduleBotMatchChallengerCommand>();

    public static PlayerCommand Create(int secondsToActivate, long botId) =>
        new() { ScheduleBotMatchChallenger = new() { SecondsToActivate = secondsToActivate, BotId = botId } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info("Executing ScheduleBotMatchChallenger command.");
        // Here the timestamp is the time of activation; ActivateBotMatchChallengerCommand later
        // overwrites it with the expiry.
        player.BotMatchChallengers.Add(new BotMatchChallenger
        {
            IsScheduled = true,
            Timestamp = Timestamp.FromDateTime(now.AddSeconds(SecondsToActivate)),
            BotId = BotId,
        });
        return PlayerCommandResult.OK();
    }
}
