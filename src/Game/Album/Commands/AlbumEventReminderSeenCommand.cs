namespace Studio.Game;

/// <summary>The player was reminded of an album in its last week, or after its end.</summary>
public sealed partial class AlbumEventReminderSeenCommand : IPlayerCommand
{
    public static PlayerCommand Create(int albumEventEtid) => new() { AlbumEventReminderSeen = new() { AlbumEventEtid = albumEventEtid } };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        if (player.GetEntityTemplateById(AlbumEventEtid)?.Components?.AlbumEvent is { } album)
        {
            var state = ServiceLocator.AlbumEventManager.GetAlbumEventState(AlbumEventEtid, player);
            var remaining = AlbumEventManager.GetEnd(album) - containingCommand.CommandTime;
            state.EndReminderSeen |= remaining <= TimeSpan.Zero;
            state.WeeklyReminderSeen |= remaining > TimeSpan.Zero && remaining <= TimeSpan.FromDays(7);
        }

        return Task.FromResult(PlayerCommandResult.OK());
    }
}
