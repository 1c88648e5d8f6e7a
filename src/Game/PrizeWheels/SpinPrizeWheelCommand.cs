namespace Studio.Game;

/// <summary>Draws the result of a prize wheel and grants it immediately. The wheel then only shows it.</summary>
public sealed partial class SpinPrizeWheelCommand : ISimpleCommand, ICommandFinal
{
    /// <summary>The maximum number of draws to avoid an unwanted prize.</summary>
    private const int MostDraws = 100;

    private static readonly Logger _log = Logger.For<SpinPrizeWheelCommand>();

    /// <param name="payAs">The context with which the prize is granted. Null only draws it.</param>
    /// <param name="force">The prize that must win, if it is on the wheel.</param>
    /// <param name="avoid">A prize that must not win.</param>
    public static PlayerCommand Create(int prizeWheelEtid, GrantContextType? payAs, Grant? force = null, Grant? avoid = null) => new()
    {
        SpinPrizeWheel = new()
        {
            PrizeWheelEtid = prizeWheelEtid,
            PayAs = (int)(payAs ?? 0),
            ForcePrizeEtid = force?.GrantSubjectId ?? 0,
            ForcePrizeAmount = force?.GrantAmount ?? 0,
            AvoidPrizeEtid = avoid?.GrantSubjectId ?? 0,
            AvoidQty = avoid?.GrantAmount ?? 0,
        },
    };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info("Executing SpinPrizeWheel command.");
        var wedges = player.GetEntityTemplateById(PrizeWheelEtid)?.Components?.PrizeWheel?.GetPrizeWheelItems(player, now) ?? [];
        if (wedges.Count == 0)
        {
            _log.Error($"{ET.GetName(PrizeWheelEtid)} has no prizes");
            return PlayerCommandResult.OK();
        }

        int index = Choose(player, wedges);
        player.IncrementCounter(CounterOf(PrizeWheelEtid), 1);
        var given = PayAs == 0
            ? new GrantResult()
            : ServiceLocator.Grants.ProcessGrants([wedges[index].Grant], player, now, new GrantContext((GrantContextType)PayAs));
        var result = PlayerCommandResult.OK(given);
        PrizeWheelRewardGrantedModelEvent.Raise(player, PrizeWheelEtid, index, wedges, result.Given);
        return result;
    }

    private static string CounterOf(int prizeWheelEtid) => ET.GetName(prizeWheelEtid) + "_spins";

    private int Choose(Player player, List<PrizeWheelItem> wedges)
    {
        int forced = ForcePrizeEtid == 0 ? -1 : wedges.FindIndex(wedge => IsPrize(wedge, ForcePrizeEtid, ForcePrizeAmount));
        int first = player.GetCounterValue(CounterOf(PrizeWheelEtid)) == 0 ? wedges.FindIndex(wedge => wedge.FirstSpinReward) : -1;
        if (forced >= 0 || first >= 0)
        {
            return forced >= 0 ? forced : first;
        }

        int index = PrizeWheelComponent.ChooseWinningPrize(player, wedges);
        for (int draws = 1; draws < MostDraws && AvoidPrizeEtid != 0 && IsPrize(wedges[index], AvoidPrizeEtid, AvoidQty); draws++)
        {
            index = PrizeWheelComponent.ChooseWinningPrize(player, wedges);
        }

        return index;
    }

    private static bool IsPrize(PrizeWheelItem wedge, int etid, int amount) => wedge.Grant.GrantSubjectId == etid && wedge.Grant.GrantAmount == amount;
}
