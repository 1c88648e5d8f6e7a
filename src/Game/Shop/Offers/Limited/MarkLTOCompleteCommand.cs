using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

/// <summary>An offer was bought, or its run ends without that.</summary>
public sealed partial class MarkLTOCompleteCommand : IPlayerCommand
{
    public static PlayerCommand Create(int etid, bool didPurchase) =>
        new() { CompleteLto = new() { LtoEntityTemplateId = etid, DidPurchase = didPurchase } };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context) =>
        Task.FromResult(player.ChangeLto(LtoEntityTemplateId, et =>
        {
            var state = player.GetOrAddLtoState(et.EntityTemplateId);
            if (DidPurchase)
            {
                state.CompletionCount++;
                state.LastCompletedOn = Timestamp.FromDateTime(containingCommand.CommandTime);
                state.CurrentIsCompleted = true;
            }

            state.MarkedFinished = state.MarkedFinished || !DidPurchase || !et.Components.Lto.CanPurchaseMultipleTimes;
            MarkLTOCompleteModelEvent.Raise(player);
        }));
}
