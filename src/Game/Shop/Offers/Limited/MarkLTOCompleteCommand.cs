/*
 * Records in the player's LTOState that an offer was bought or has expired, after Player.ChangeLto
 * has checked the id.
 */
using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

/// <summary>Ends the current run of a limited-time offer, which was either bought or has expired.</summary>
public sealed partial class MarkLTOCompleteCommand : ISimpleCommand
{
    public static PlayerCommand Create(int etid, bool didPurchase) =>
        new() { CompleteLto = new() { LtoEntityTemplateId = etid, DidPurchase = didPurchase } };

    public PlayerCommandResult Run(Player player, DateTime now) =>
        player.ChangeLto(LtoEntityTemplateId, et =>
        {
            var state = player.GetOrAddLtoState(et.EntityTemplateId);
            if (DidPurchase)
            {
                state.CompletionCount++;
                // FromDateTime throws unless the kind of the time is Utc.
                state.LastCompletedOn = Timestamp.FromDateTime(now);
                state.CurrentIsCompleted = true;
            }

            // Stays true once set. Buying a repeatable offer gives false || false || false, so its
            // run goes on.
            state.MarkedFinished = state.MarkedFinished || !DidPurchase || !et.Components.Lto.CanPurchaseMultipleTimes;
            MarkLTOCompleteModelEvent.Raise(player);
        });
}
