using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

/// <summary>
/// Starts a run of a limited-time offer. Does nothing if the offer can no longer start, since that is no error. Saved immediately, because payments
/// refer to the run of the offer.
/// </summary>
public sealed partial class StartLTOCommand : ISimpleCommand, ICommandFinal
{
    private static readonly Logger _log = Logger.For<StartLTOCommand>();

    public static PlayerCommand Create(int etid) => new() { StartLto = new() { LtoEntityTemplateId = etid } };

    public PlayerCommandResult Run(Player player, DateTime now) =>
        player.ChangeLto(LtoEntityTemplateId, et => Start(player, et, now));

    private static void Start(Player player, EntityTemplate et, DateTime now)
    {
        if (!ServiceLocator.LTO.CanStartLto(et, now))
        {
            _log.Info($"Could not start LTO {et.EntityTemplateId}");
            return;
        }

        player.IncrementCounter(player.EntityTemplateManager.GetEntityTemplateName(et).Replace("e_", "") + "_offered", 1);
        var offer = et.Components.Lto;
        var state = player.GetOrAddLtoState(et.EntityTemplateId);
        state.CurrentIsCompleted = false;
        state.MarkedFinished = false;
        state.PurchasedEtids.Clear();
        state.ExpiresOn = Timestamp.FromDateTime(offer.GetEnd(now, offer.GetWindow(now)!.Value)!.Value);
        StartLTOModelEvent.Raise(player);
    }
}
