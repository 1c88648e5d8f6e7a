/*
 * Carries the payload and signature of a helper's reward in a player command, and grants it
 * through TeamGift when the command runs.
 */
namespace Studio.Game;

/// <summary>Grants the player the reward for helping a team mate.</summary>
public sealed partial class RecordRequestClickedCommand : ISimpleCommand
{
    /// <summary>
    /// PlayerId holds the member who asked, so Run passes it as the owner and the running player as
    /// the clicker.
    /// </summary>
    public static PlayerCommand Create(string requestId, string clickerPayload, long owningPlayer, string signature) => new()
    {
        RecordRequestClicked = new() { RequestId = requestId, PlayerId = owningPlayer, Payload = clickerPayload, Signature = signature },
    };

    public PlayerCommandResult Run(Player player, DateTime now) =>
        new TeamGift(RequestId, Payload, Signature, PlayerId, OwnerId: PlayerId, ClickerId: player.Id, GrantContextType.SocialResponse)
            .Take(player, now);
}
