/*
 * Tests the rules of the daily cards and gifts without a screen, by sending commands and moving
 * the clock. Update brings the saved state up to the current time, Pay claims one reward, and
 * Claim does both in this order. TakeHand turns the free card if there is one and returns how many
 * were paid, so tests can count sets over days, time zones and clock changes. SetClock jumps to
 * any time, also backwards, while Wait moves on from the current one.
 */
namespace Studio.Game.Tests;

/// <summary>One set of cards a day and one gift every eight hours, whatever happens to the clock.</summary>
public sealed class DailyBonusTest : IDisposable
{
    private const int Cards = KnownETs.DailyBonusCards;
    private const int Gifts = KnownETs.DailyBonusRvLadder;

    private readonly ShippedGame _game = new();

    /// <summary>
    /// Two matches are what unlocks both features, so each test starts with them open.
    /// </summary>
    public DailyBonusTest() => _game.Player.PlayerStats = new() { GamesPlayed = 2 };

    private static DailyBonusManager Bonuses => GameState.Player.DailyBonusManager;

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// The player turns all available cards. Each step sets the clock to a local time in the given time zone, followed by the expected number of sets
    /// so far.
    /// </summary>
    [Theory]
    [InlineData("Europe/Berlin 03-10 07:30 = 1, 03-10 07:59 = 1, 03-10 08:00 = 2, 03-10 23:59 = 2, 03-11 07:59 = 2, 03-11 08:00 = 3")]
    [InlineData("Europe/Berlin 12-31 12:00 = 1, 01-01 07:59 = 1, 01-01 08:00 = 2")]
    [InlineData("Europe/Berlin 03-27 12:00 = 1, 03-28 07:59 = 1, 03-28 08:00 = 2, 03-29 07:59 = 2, 03-29 08:00 = 3")]
    [InlineData("Europe/Berlin 10-30 12:00 = 1, 10-31 07:59 = 1, 10-31 08:00 = 2, 11-01 07:59 = 2, 11-01 08:00 = 3")]
    public void New_daily_cards_are_available_at_8_every_morning(string steps)
    {
        // The zone's name ends at the first space. The rest is a list of steps separated by
        // commas.
        string zone = steps[..steps.IndexOf(' ', StringComparison.Ordinal)];
        GameApp.Current.Clock.Zone = TimeZoneInfo.FindSystemTimeZoneById(zone);
        int hands = 0;
        int year = 2027;
        foreach (string step in steps[(zone.Length + 1)..].Split(", "))
        {
            // The steps carry no year. The first step on 01-01 moves from 2027 to 2028, and later
            // ones stay there.
            year += step.StartsWith("01-01", StringComparison.Ordinal) ? year == 2027 ? 1 : 0 : 0;
            // The first 11 characters are the date and time, as in 03-10 07:30. After the 3
            // characters of the equals sign and its spaces, the expected number starts at 14.
            var local = DateTime.ParseExact($"{year}-{step[..11]}", "yyyy-MM-dd HH:mm", System.Globalization.CultureInfo.InvariantCulture);
            SetClock(GameTime.ToUtc(local));
            hands += TakeHand();
            // The step is part of both sides only so that a failure names it.
            Assert.Equal((step, int.Parse(step[14..], System.Globalization.CultureInfo.InvariantCulture)), (step, hands));
        }
    }

    [Theory]
    [InlineData("America/New_York", "Asia/Tokyo")]
    [InlineData("Asia/Tokyo", "America/New_York")]
    [InlineData("Pacific/Kiritimati", "Pacific/Pago_Pago")]
    [InlineData("Europe/Berlin", "Europe/London")]
    public void Changing_time_zones_neither_adds_nor_removes_daily_cards(string home, string abroad)
    {
        string[] zones = [home, abroad];
        List<DateTime> hands = [];
        for (int hour = 0; hour < 24 * 30; hour++)
        {
            // Two weeks at home, one week abroad, and then a change of time zone every few hours.
            int zone = hour < 24 * 14 ? 0 : hour < 24 * 21 ? 1 : hour / 5 % 2;
            // Index 0 is home and 1 is abroad. In the last nine days hour / 5 % 2 switches every 5
            // hours: hour 504 gives 0 and hour 505 gives 1.
            GameApp.Current.Clock.Zone = TimeZoneInfo.FindSystemTimeZoneById(zones[zone]);
            if (TakeHand() > 0)
            {
                hands.Add(GameTime.Now);
            }

            _game.Wait(TimeSpan.FromHours(1));
        }

        // The first set may still belong to the evening before.
        var pauses = hands.Skip(1).Zip(hands.Skip(2), (one, next) => (next - one).TotalHours).ToList();
        // Pauses may differ from 24 hours by at most 5, because 8 in the morning moves with the
        // time zone. The pause after the first set is left out.
        Assert.All(pauses, pause => Assert.InRange(pause, 19, 29));
        Assert.InRange(hands.Count, 28, 32);
    }

    [Fact]
    public void Setting_the_clock_back_neither_repeats_nor_permanently_blocks_daily_rewards()
    {
        var now = GameTime.Now;
        // Claims are now stamped 40 days ahead of the time that the clock is set back to.
        SetClock(now.AddDays(40));
        Assert.Equal(1, TakeHand());
        Assert.Single(Claim(Gifts, -1));
        Assert.Single(Claim(Gifts, 0));

        SetClock(now);
        Assert.Equal(0, TakeHand());
        Assert.Empty(Claim(Gifts, -1));
        Assert.Empty(Claim(Gifts, 0));

        // 73 hours after the start is still long before those stamps, but cards and gifts must be
        // available again by then.
        SetClock(now.AddHours(73));
        Assert.Equal(1, TakeHand());
        Assert.Single(Claim(Gifts, -1));
        Assert.Single(Claim(Gifts, 0));
    }

    [Fact]
    public void Unclaimed_daily_cards_are_kept_and_two_of_them_pay_once_each()
    {
        Update(Cards);
        var hand = Bonuses.GetState(Cards)!.RandomCards.Clone();
        // Three missed cards and the two that pay make five different ones.
        Assert.Equal(5, hand.MissedCards.Append(hand.FirstCard).Append(hand.SecondCard).Distinct().Count());
        _game.Wait(TimeSpan.FromDays(3));
        Update(Cards);
        // Three days without a claim neither replace the set nor add to it.
        Assert.Equal((hand, 2), (Bonuses.GetState(Cards)!.RandomCards, Bonuses.GetNumClaimableRewards(Cards, GameTime.Now)));

        int before = Have(hand.FirstCard);
        // The index is the place that the player taps. The first claim pays the first card
        // whatever the place, here 3.
        Assert.Equal(hand.FirstCard.GrantAmount, Assert.Single(Pay(Cards, 3)).GrantAmount);
        Assert.Equal(before + hand.FirstCard.GrantAmount, Have(hand.FirstCard));
        Assert.Empty(Pay(Cards, 3));
        // Read again, because the first card may have paid the same resource.
        before = Have(hand.SecondCard);
        Assert.Equal(hand.SecondCard.GrantAmount, Assert.Single(Pay(Cards, 0)).GrantAmount);
        Assert.Empty(Pay(Cards, 0));
        // A third place pays nothing once both cards are claimed.
        Assert.Empty(Pay(Cards, 1));
        Assert.Equal(before + hand.SecondCard.GrantAmount, Have(hand.SecondCard));

        int Have(Grant grant) => _game.Have(grant.GrantSubjectId);
    }

    [Fact]
    public void The_free_gift_has_a_cooldown_and_further_gifts_are_claimed_in_order()
    {
        Update(Gifts);
        int before = _game.Gems;
        // The free gift, with index -1, and five video gifts with the indexes 0 to 4.
        Assert.Equal(6, Claimable());
        // Index 1 is refused until index 0 has been claimed.
        Assert.Empty(Claim(Gifts, 1));
        // Repeated claims give 0, so the sum is 3 + 3 + 4 = 10 and three of the six gifts are
        // left.
        Assert.Equal([3, 0, 3, 0, 4], new[] { -1, -1, 0, 0, 1 }.Select(index => Claim(Gifts, index).Sum(grant => grant.GrantAmount)));
        Assert.Equal((before + 10, 3), (_game.Gems, Claimable()));

        _game.Wait(TimeSpan.FromHours(20));
        // The free gift is back after its cooldown and joins the three video gifts that are left.
        Assert.Equal(4, Claimable());
        // The ladder goes on at index 2. Index 5 is past its end and gives nothing.
        Assert.Equal([3, 5, 7, 12, 0], new[] { -1, 2, 3, 4, 5 }.Select(index => Claim(Gifts, index).Sum(grant => grant.GrantAmount)));
        Assert.Equal(0, Claimable());
        Update(Gifts);
        Assert.Equal(0, Claimable());

        // Together with the 20 hours before, 72.1 hours have passed since the first claims. The
        // ladder restarts by then, although its last gift was claimed only 52.1 hours ago.
        _game.Wait(TimeSpan.FromHours(52.1));
        Update(Gifts);
        Assert.Equal(6, Claimable());

        static int Claimable() => Bonuses.GetNumClaimableRewards(Gifts, GameTime.Now);
    }

    [Fact]
    public void Daily_cards_and_gifts_unlock_after_the_second_match()
    {
        _game.Player.PlayerStats.GamesPlayed = 1;
        Assert.False(Bonuses.HasClaimableReward(Cards, GameTime.Now) || Bonuses.HasClaimableFreeReward(Gifts, GameTime.Now));
        _game.Player.PlayerStats.GamesPlayed = 2;
        Assert.True(Bonuses.HasClaimableReward(Cards, GameTime.Now) && Bonuses.HasClaimableFreeReward(Gifts, GameTime.Now));
    }

    [Fact]
    public void The_player_is_reminded_of_daily_cards_and_free_gifts()
    {
        // Both are claimed first, so that the next ones lie in the future and there is something
        // to remind of.
        TakeHand();
        Claim(Gifts, -1);
        ServiceLocator.LocalizationManager = new EditorLocalizationManager();
        Bonuses.ScheduleDailyBonusNotifications(GameTime.Now);
        var planned = ServiceLocator.LocalNotifs.PendingNotifications.Select(notification => notification.TimeOffsetSeconds).ToList();
        // It is noon. The next cards are available at 8 in the morning and the next gift at 8 in the evening, but the reminders for both are sent at
        // 9 in the morning.
        Assert.Equal(31, planned.Count);
        // From noon to 9 in the morning are 21 hours.
        Assert.Equal(2, planned.Count(seconds => seconds == 21 * 3600));
    }

    /// <summary>
    /// Returns 1 if a free card was due and 0 if not. Only the first card of a set is turned, and
    /// place 2 is an arbitrary choice.
    /// </summary>
    private static int TakeHand()
    {
        Update(Cards);
        return Bonuses.HasClaimableFreeReward(Cards, GameTime.Now) ? Claim(Cards, 2).Count : 0;
    }

    private static void Update(int etid) => Run(UpdateDailyBonusStateCommand.Create(etid));

    private static IReadOnlyList<Grant> Claim(int etid, int index)
    {
        Update(etid);
        return Pay(etid, index);
    }

    /// <summary>
    /// Doesn't update the state first, so a test can claim from exactly the set that it has looked
    /// at.
    /// </summary>
    private static IReadOnlyList<Grant> Pay(int etid, int index) => Run(ClaimDailyBonusCommand.Create(etid, null, index)).Given;

    private static PlayerCommandResult Run(PlayerCommand command)
    {
        var result = command.Enqueue().GetAwaiter().GetResult();
        // A refused claim is still a successful command, only with an empty list of grants. Tests
        // can therefore expect an empty result, and real failures stop here with their message.
        Assert.True(result.Successful, result.ErrorMessage);
        return result;
    }

    /// <summary>
    /// The order matters: the time service has to take over the new clock before GameTime.Now is
    /// passed on to mend the player's stored times.
    /// </summary>
    private static void SetClock(DateTime utc)
    {
        GameApp.Current.Clock.SetUtcNow(new DateTimeOffset(utc, TimeSpan.Zero));
        ServiceLocator.Time.Update();
        StoredTimes.Mend(GameState.Player, GameTime.Now);
    }
}
