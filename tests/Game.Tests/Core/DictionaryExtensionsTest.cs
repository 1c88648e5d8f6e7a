/*
 * Checks the SafeGet methods, which read loosely typed values from parsed JSON or from string
 * dictionaries without throwing. They differ in when the default applies: for a wrong type, for
 * null or only for a missing key. The shared map has one entry for each kind of value, and the
 * tests ask for these entries as other types.
 */
namespace Studio.Game.Tests;

public class DictionaryExtensionsTest
{
    private readonly Dictionary<string, object?> _map = Json.ReadObject(
        """{"text":"x","big":4294967297,"three":3,"half":0.5,"on":true,"none":null,"list":[1,"x",null,2],"date":"2027-01-15T10:00:00Z","map":{}}""")!;

    [Fact]
    public void A_value_of_the_wrong_type_is_replaced_with_the_default()
    {
        // The number 4294967297 is 2^32 + 1. As an int it isn't replaced with the default but cut
        // to its lower 32 bits, which gives 1. A fraction such as 0.5 does give the default.
        Assert.Equal((1, 4294967297L, 9), (_map.SafeGetInt("big"), _map.SafeGetLong("big"), _map.SafeGetInt("half", 9)));
        Assert.Equal((3f, 0.5f, 9f), (_map.SafeGetFloat("three"), _map.SafeGetFloat("half"), _map.SafeGetFloat("text", 9)));
        Assert.Equal((true, true, false), (_map.SafeGetBool("on"), _map.SafeGetBool("three", true), _map.SafeGetBool("missing")));
        // Null counts as missing here, and a number isn't converted to text.
        Assert.Equal(("x", "d", "d"), (_map.SafeGetString("text"), _map.SafeGetString("none", "d"), _map.SafeGetString("three", "d")));
    }

    [Fact]
    public void Only_a_missing_object_or_list_gives_the_default()
    {
        var fallback = new Dictionary<string, object?>();
        Assert.Same(fallback, _map.SafeGetDict("missing", fallback));
        // The key exists, so the fallback is ignored and the result is null. Callers that pass a
        // fallback still have to expect null.
        Assert.Null(_map.SafeGetDict("list", fallback));
        Assert.Null(_map.SafeGetDict("none", fallback));
        Assert.NotNull(_map.SafeGetDict("map"));
        Assert.Null(_map.SafeGetList("map", []));
        Assert.NotNull(_map.SafeGetList("missing", []));
    }

    [Fact]
    public void Dates_are_parsed_from_text_or_Unix_seconds()
    {
        // Milliseconds, as an external service may send them by mistake.
        Assert.Equal(DateTime.MaxValue, new Dictionary<string, object?> { ["ms"] = 1_800_000_000_000 }.SafeGetDateTime("ms", DateTime.MaxValue));
        Assert.Equal(new DateTime(2027, 1, 15, 10, 0, 0, DateTimeKind.Utc), _map.SafeGetDateTime("date"));
        // The number 3 means three seconds after the start of 1970.
        Assert.Equal(DateTime.UnixEpoch.AddSeconds(3), _map.SafeGetDateTime("three"));
        Assert.Equal(DateTime.MaxValue, _map.SafeGetDateTime("text", DateTime.MaxValue));
        // Zero is treated as "no date" and gives the default, not 1970.
        Assert.Equal(DateTime.MaxValue, new Dictionary<string, object?> { ["int"] = 0 }.SafeGetDateTime("int", DateTime.MaxValue));
    }

    [Fact]
    public void List_items_of_the_wrong_type_are_skipped_unless_all_must_be_valid()
    {
        using var app = new GameApp();
        var lines = new LogLines();

        // Skips "x" and null without logging anything, unlike SafeGetList below.
        Assert.Equal([1, 2], _map.SafeGetIntList("list"));
        Assert.Equal([1L, 2L], _map.SafeGetPidList("list"));
        Assert.Empty(lines);
        Assert.Equal(["x"], _map.SafeGetList<string>("list"));
        // Of the three skipped items 1, null and 2, only two are logged.
        Assert.Equal(2, lines.Count);
        Assert.Null(_map.SafeGetList<string>("list", mustParse: true));
        // With mustParse, a bad item makes the whole result null and adds just one more line.
        Assert.Equal(3, lines.Count);
        // A missing list is not an error: it is empty with mustParse and null without it.
        Assert.Empty(_map.SafeGetList<string>("missing", mustParse: true)!);
        Assert.Null(_map.SafeGetList<string>("missing"));
    }

    [Fact]
    public void Numbers_and_booleans_are_parsed_from_strings()
    {
        var map = new Dictionary<string, string> { ["n"] = " -5 ", ["b"] = "TRUE", ["x"] = "5.5" };
        // Spaces around a number are accepted, but "5.5" isn't a whole number and gives the
        // default.
        Assert.Equal((-5, -5L, 7), (map.SafeGetInt("n"), map.SafeGetLong("n"), map.SafeGetInt("x", 7)));
        Assert.Equal((true, false), (map.SafeGetBool("b"), map.SafeGetBool("n")));
    }

    [Fact]
    public void The_day_index_counts_days_since_1970_and_rounds_toward_zero()
    {
        Assert.Equal(1, DateTime.UnixEpoch.AddDays(1).DayIndex());
        Assert.Equal(0, DateTime.UnixEpoch.AddSeconds(86399).DayIndex());
        // Half a day before 1970 is -0.5 days, which becomes 0. The last day of 1969 therefore
        // shares its index with the first day of 1970.
        Assert.Equal(0, DateTime.UnixEpoch.AddHours(-12).DayIndex());
        // The month has no leading zero, so these texts don't sort by date.
        Assert.Equal("2027_1", new DateTime(2027, 1, 15).MonthIndex());
    }
}
