/*
 * Carries the payload and signature of a claimed gift in a player command, and grants it through
 * TeamGift when the command runs.
 */
namespace Studio.Game;

/// <summary>Grants the player the gift for a team mate's help.</summary>
public sealed partial class RecordRequestClaimedCommand : ISimpleCommand
{
    public static PlayerCommand Create(string requestId, string receiverPayload, long clickedPlayer, string signature) => new()
    {
        RecordRequestClaimed = new() { RequestId = requestId, PlayerId = clickedPlayer, Payload = receiverPayload, Signature = signature },
    };

    /// <summary>
    /// The player running this asked for help, so they are the owner, and PlayerId is the helper.
    /// </summary>
    public PlayerCommandResult Run(Player player, DateTime now) =>
        new TeamGift(RequestId, Payload, Signature, PlayerId, OwnerId: player.Id, ClickerId: PlayerId, GrantContextType.SocialRequest)
            .Take(player, now);
}
