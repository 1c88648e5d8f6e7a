/*
 * Checks that StoredTimes.Mend corrects times that were saved in the player record while the
 * device's clock was ahead, and leaves correct ones alone. The first test walks through the record
 * by reflection with VisitTimes, which finds or creates messages through Find, sets the times far
 * ahead and compares those that remain so with the list _stay. The others check single timers and
 * a record from a played game. Since the fields are discovered from the message descriptors, newly
 * added ones are covered without a change here.
 */
using System.Collections;
using System.Globalization;
using Google.Protobuf;
using Google.Protobuf.Reflection;
using Google.Protobuf.WellKnownTypes;

namespace Studio.Game.Tests;

public sealed class StoredTimesTest : IDisposable
{
    /// <summary>Times that aren't corrected: bought time, times that a service or the store has set, and times that nothing waits for.</summary>
    private static readonly string[] _stay =
    [
        "game.AchievementGroupState.refresh_timestamp",
        "game.AdRevenueRecord.recorded_on",
        "game.DevicePlays.last_on",
        "game.DiscountedResource.expires_at",
        "game.EntityInstance.created_on",
        "game.ExpiringResource.expirations",
        "game.HighStakesMatchState.created_date",
        "game.HighStakesMatchState.ended_date",
        "game.LeagueBoosterState.expiration",
        "game.LetrixBoardWordState.last_start_time",
        "game.LetrixBoardWordState.start_time",
        "game.MatchGameStateTurn.played_at",
        "game.PickPrizeState.tile_cycle_timestamp",
        "game.Player.ad_free_date",
        "game.Player.invite_link_expires",
        "game.Player.last_save_date",
        "game.Player.last_seen_date",
        "game.Player.session_time",
        "game.Subscription.expires_on",
        "game.Subscription.first_created",
        "game.SubscriptionTerms.cancelled_on",
        "game.SubscriptionTerms.started_on",
        "game.WordLevelPersistentState.first_attempted_on",
        "game.WordLevelPersistentState.last_attempted_on",
        "game.WordLevelPersistentState.last_completed_on",
    ];

    private readonly PlayerGame _game = new();

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Fails for a new time field in the player record until <see cref="StoredTimes"/> corrects it or it is added to the list above.
    /// </summary>
    [Fact]
    public void Times_stored_while_the_clock_was_ahead_are_corrected()
    {
        // Moves the found times 1000 days ahead. The timestamps are changed in place, so the
        // record itself is altered.
        VisitTimes(_game.Player, (_, time) => time.Seconds = Timestamp.FromDateTime(_game.Now.AddDays(1000)).Seconds);
        int later = (int)_game.Now.AddDays(1000).ToUnixTime();
        // These two store Unix seconds as plain integers, which VisitTimes can't recognize as
        // times, so they are set and checked by hand. A new field of this kind has to be added
        // here.
        _game.Player.BonusWordStartTime = later;
        _game.Player.XpromoCooldown[7] = later;
        StoredTimes.Mend(_game.Player, _game.Now);

        int now = (int)_game.Now.ToUnixTime();
        Assert.Equal((now, now), (_game.Player.BonusWordStartTime, _game.Player.XpromoCooldown[7]));
        List<string> left = [];
        // A name can turn up several times, because it is made of the message type and the field,
        // and a type can occur in several places. The comparison also fails if a listed time does
        // get corrected.
        VisitTimes(_game.Player, (name, time) => left.AddRange(time.ToDateTime() > _game.Now ? [name] : []));
        Assert.Equal(_stay, left.Distinct().Order());
    }

    /// <summary>Some timers store when something happened, others when it may happen again.</summary>
    [Theory]
    [InlineData("last_rv_at", 1, 0)]
    [InlineData("last_rv_at", 144, 0)]
    [InlineData("PickPrizeReminderDialog_timer", 20, 20)]
    [InlineData("PickPrizeReminderDialog_timer", 144, 0)]
    [InlineData("low_gems_v2", 24, 24)]
    public void A_prompt_timer_that_is_too_far_in_the_future_is_reset(string timer, int hoursAhead, int hoursLeft)
    {
        // One hour ahead is already too much for last_rv_at, while 20 and 24 hours are acceptable
        // for the other two. At 144 hours, a timer is set to the current time and not to the
        // longest permitted wait.
        long now = (long)_game.Now.ToUnixTime();
        _game.Player.ClientTimers[timer] = now + (hoursAhead * 3600);
        StoredTimes.Mend(_game.Player, _game.Now);
        Assert.Equal(now + (hoursLeft * 3600), _game.Player.ClientTimers[timer]);
    }

    [Fact]
    public void Correct_stored_times_are_left_unchanged()
    {
        using var game = new StartedGame();
        game.StartAtHome(matches: 42);
        game.WinMatch();
        game.GoHome();
        // Mend changes the record in place, so a copy is needed for the comparison, which goes by
        // content.
        var before = GameState.Player.Clone();
        game.Do(() => StoredTimes.Mend(GameState.Player, GameTime.Now));
        Assert.Equal(before, GameState.Player);
    }

    /// <summary>Visits each time field that a record can have, and creates missing messages on the way.</summary>
    private static void VisitTimes(IMessage record, Action<string, Timestamp> visit, params MessageDescriptor[] above)
    {
        // Members of a oneof are left out, because setting one of them clears the others.
        foreach (var field in record.Descriptor.Fields.InFieldNumberOrder().Where(field => field.FieldType == FieldType.Message && field.ContainingOneof is null))
        {
            // A map is described as a list of entry messages with a key and a value, so the type
            // of interest is that of the value.
            var content = field.IsMap ? field.MessageType.FindFieldByName("value") : field;
            // Plain values are skipped, and so are types that are already on the path from the
            // record. Without that check, a type that contains itself would be created and visited
            // without end.
            if (content.FieldType != FieldType.Message || content.MessageType is not { } type || above.Contains(type))
            {
                continue;
            }

            // A Timestamp is a message too, but the walk stops at it instead of going on to its
            // seconds and nanoseconds.
            if (Find(record, field, type) is Timestamp time)
            {
                visit(field.FullName, time);
            }
            else
            {
                // The path is copied for each branch, so a type may still be visited again in a
                // sibling field.
                VisitTimes(Find(record, field, type), visit, [.. above, type]);
            }
        }
    }

    /// <summary>
    /// Returns the message held by the record, not a copy, so that changes to it count. Maps use a
    /// fixed key and lists the first item, so a second walk meets the same messages as the first.
    /// </summary>
    private static IMessage Find(IMessage record, FieldDescriptor field, MessageDescriptor type)
    {
        object? value = field.Accessor.GetValue(record);
        if (value is IDictionary map)
        {
            // The number 1 is converted to the key type of the map, which gives 1 or "1". The
            // indexer returns null for a missing key, and then an empty message is stored.
            object key = Convert.ChangeType(1, map.GetType().GenericTypeArguments[0], CultureInfo.InvariantCulture);
            return (IMessage)(map[key] ??= type.Parser.ParseFrom(ByteString.Empty));
        }

        if (value is IList list)
        {
            if (list.Count == 0)
            {
                list.Add(type.Parser.ParseFrom(ByteString.Empty));
            }

            return (IMessage)list[0]!;
        }

        if (value is null)
        {
            // Parsing zero bytes gives a message with default values, which creates an instance
            // when just the descriptor is known.
            field.Accessor.SetValue(record, value = type.Parser.ParseFrom(ByteString.Empty));
        }

        return (IMessage)value;
    }
}
