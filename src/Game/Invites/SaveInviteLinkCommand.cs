using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

/// <summary>Keeps the link with which the player invites friends.</summary>
public sealed partial class SaveInviteLinkCommand : IPlayerCommand
{
    public static PlayerCommand Create(string uniqueId, DateTime expires) =>
        new() { SaveInviteLink = new() { UniqueId = uniqueId, Expires = Timestamp.FromDateTime(expires) } };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        (player.InviteLink, player.InviteLinkExpires) = (UniqueId, Expires);
        return Task.FromResult(PlayerCommandResult.OK());
    }
}
