/*
 * Gives a player a different amount of each dice set's currency and listens to the analytics
 * events that follow. Each amount must appear among the earned resources and in the wallet report.
 */
namespace Studio.Game.Tests;

/// <summary>Analytics reports of the currencies that players own.</summary>
public sealed class DiceCurrenciesTest
{
    [Fact]
    public void Analytics_report_earned_and_owned_currencies_for_every_dice_set()
    {
        using var game = new ShippedGame();
        ServiceLocator.CollectionLevelManager.Init(game.Player, GameTime.Now);
        Dictionary<StatsProp, object?>? wallet = null;
        List<object?> earned = [];
        ServiceLocator.Analytics.Counted += (action, values) =>
        {
            // The latest wallet report replaces earlier ones, while earned quantities are
            // collected from all events.
            wallet = action == StatsAction.econ_wallet ? values : wallet;
            earned.AddRange(action == StatsAction.econ_resource_earned ? [values[StatsProp.quantity]] : []);
        };
        var currencies = ServiceLocator.CollectionLevelManager.TileSetEts.Where(set => !set.Components.TileSet.IsPremiumSet).Select(set => set.Components.TileSet.TileSetCurrencyEtid).Distinct().ToList();
        // Amounts from 501 upwards differ for each currency, so a missing report can't be hidden
        // by another with an equal value.
        int[] amounts = [.. Enumerable.Range(501, currencies.Count)];
        game.Give([.. currencies.Zip(amounts, PlayerGame.Grant)]);
        ServiceLocator.Analytics.LogInventory();
        // With no currencies the two checks below would pass without testing anything.
        Assert.NotEmpty(amounts);
        Assert.Empty(amounts.Cast<object>().Except(earned!));
        Assert.Empty(amounts.Cast<object>().Except(wallet!.Values!));
    }
}
