using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

/// <summary>A bot will challenge the player later.</summary>
public sealed partial class ScheduleBotMatchChallengerCommand : IPlayerCommand
{
    private static readonly Logger _log = Logger.For<ScheduleBotMatchChallengerCommand>();

    public static PlayerCommand Create(int secondsToActivate, long botId) =>
        new() { ScheduleBotMatchChallenger = new() { SecondsToActivate = secondsToActivate, BotId = botId } };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        _log.Info("Executing ScheduleBotMatchChallenger command.");
        player.BotMatchChallengers.Add(new BotMatchChallenger
        {
            IsScheduled = true,
            Timestamp = Timestamp.FromDateTime(GameTime.Now.AddSeconds(SecondsToActivate)),
            BotId = BotId,
        });
        return Task.FromResult(PlayerCommandResult.OK());
    }
}
