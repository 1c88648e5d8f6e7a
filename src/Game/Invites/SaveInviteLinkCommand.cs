/*
 * Carries a link and its expiry in a player command, and Run overwrites both on the player
 * together.
 */
using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

/// <summary>Saves the player's link for inviting friends.</summary>
public sealed partial class SaveInviteLinkCommand : ISimpleCommand
{
    /// <summary>
    /// The expiry must be of kind UTC, since Timestamp.FromDateTime throws for others.
    /// </summary>
    public static PlayerCommand Create(string uniqueId, DateTime expires) =>
        new() { SaveInviteLink = new() { UniqueId = uniqueId, Expires = Timestamp.FromDateTime(expires) } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        (player.InviteLink, player.InviteLinkExpires) = (UniqueId, Expires);
        return PlayerCommandResult.OK();
    }
}
