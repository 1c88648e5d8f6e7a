using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

/// <summary>
/// Grants pickaxes for gems or for a video, which is then unavailable for a day. Does nothing if the player can't pay the gems, has reached the
/// limit, or the temple is closed.
/// </summary>
public sealed partial class TemplePurchasePickaxeCommand : ISimpleCommand, ICommandFinal
{
    /// <summary>The maximum number of purchases per cycle.</summary>
    public const int MostPurchases = 5;

    /// <summary>The time between two videos.</summary>
    public static readonly TimeSpan VideoRest = TimeSpan.FromHours(24);

    private static readonly Logger _log = Logger.For<TemplePurchasePickaxeCommand>();

    public static PlayerCommand Create(bool rv, int resourceEtid, int cost, int amount) =>
        new() { TemplePurchasePickaxe = new() { Rv = rv, ResourceEtid = resourceEtid, Cost = cost, Amount = amount } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info("Executing TemplePurchasePickaxe command.");
        var state = TempleManager.GetState(player, now);
        var why = new GrantContext(GrantContextType.TemplePurchasePickaxe);
        if (Rv)
        {
            state.RvCooldownTimestamp = Timestamp.FromDateTime(now + VideoRest);
        }
        else if (TempleManager.IsOpen(now) && state.PickaxesPurchased < MostPurchases && player.GetResourceValue(ResourceEtid, now, includeExpiring: true) >= Cost)
        {
            player.GrantResource(ResourceEtid, -Cost, now, why);
            state.PickaxesPurchased++;
        }
        else
        {
            return PlayerCommandResult.OK();
        }

        var pickaxes = Grant.OfResource(KnownETs.ResourceTemplePickaxe, Amount);
        return PlayerCommandResult.OK(ServiceLocator.Grants.ProcessGrants([pickaxes], player, now, why));
    }
}
