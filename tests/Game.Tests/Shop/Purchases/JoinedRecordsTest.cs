using Google.Protobuf.WellKnownTypes;

namespace Studio.Game.Tests;

/// <summary>
/// The records of a player's devices are merged in any order, some of them repeatedly. Everything that was paid for must always be the same in the
/// end.
/// </summary>
public sealed class JoinedRecordsTest : IDisposable
{
    private readonly PlayerGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Merging_device_records_in_any_order_gives_the_same_purchases()
    {
        var random = new Random(5);
        for (int trial = 0; trial < 500; trial++)
        {
            Player[] records = [Play(random), Play(random), Play(random)];
            int days = records.SelectMany(record => record.GrantedTransactions).Distinct().Sum(int.Parse);
            string[] results = [.. new[] { "012", "021", "102", "120", "201", "210", "01202", "2101210" }.Select(order => Describe(Join(records, order)))];
            Assert.All(results, result => Assert.Equal(results[0], result));
            Assert.StartsWith($"{days} days", results[0], StringComparison.Ordinal);
        }
    }

    /// <summary>Merges the records in the given order, keeping the first one.</summary>
    private static Player Join(Player[] records, string order)
    {
        var kept = records[order[0] - '0'].Clone();
        foreach (char next in order[1..])
        {
            var other = records[next - '0'];
            kept.TakeOverGifts(other);
            kept.Replace(other);
        }

        return kept;
    }

    private static string Describe(Player player) => string.Join(
        '\n',
        [
            $"{(player.AdFreeDate.ToDateTime() - GameTime.Now).TotalDays:0} days, {player.GrantsDue.Count} grants",
            .. player.Subscriptions.ActiveSubscriptions.Select(s => $"{s} runs").Concat(player.Subscriptions.InactiveSubscriptions.Select(s => $"{s} has ended")).Order(StringComparer.Ordinal),
        ]);

    /// <summary>
    /// Returns a possible record of a device: with some of five payments for ad-free days, and each of two subscriptions in some state.
    /// </summary>
    private Player Play(Random random)
    {
        var player = new Player { Id = 1, Subscriptions = new() };
        foreach (int days in Enumerable.Range(1, 5).Where(_ => random.Next(2) == 0))
        {
            player.GrantedTransactions.Add($"{days}");
            player.FinalGifts.Add(new FinalGift { Id = $"{days}", Grants = { new Grant { GrantType = GrantType.ExtendAdFreeGrant, GrantAmount = days * 24 * 60 } } });
        }

        player.AdFreeDate = Timestamp.FromDateTime(_game.Now.AddDays(player.GrantedTransactions.Sum(int.Parse)));
        foreach (string id in new[] { "month", "year" }.Where(_ => random.Next(4) > 0))
        {
            int payments = random.Next(1, 4);
            var subscription = new Subscription
            {
                SubscriptionId = id,
                ExpiresOn = Timestamp.FromDateTime(_game.Now.AddDays(30 * payments)),
                Payments = payments,
                Terms = new()
                {
                    StartedOn = Timestamp.FromDateTime(_game.Now.AddDays(random.Next(2))),
                    FreeDays = random.Next(3) * 30,
                    Days = 30,
                    CancelledOn = random.Next(2) == 0 ? null : Timestamp.FromDateTime(_game.Now.AddDays(random.Next(5, 8))),
                },
            };
            (random.Next(2) == 0 ? player.Subscriptions.ActiveSubscriptions : player.Subscriptions.InactiveSubscriptions).Add(subscription);
        }

        return player;
    }
}
