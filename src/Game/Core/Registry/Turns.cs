namespace Studio.Game;

/// <summary>
/// Equals take turns wherever only one of them has room: in the feature bar, in front of home's cards, among offers and reminders. Whoever had no turn
/// for longest is next. The device remembers that, so a new start doesn't begin with the first one again.
/// </summary>
public static class Turns
{
    private const string CountKey = "turns";
    private const string TurnKey = "turn_";
    private const string DayKey = "turn_day_";

    private static DevicePreferences Memory => GameApp.Current.Preferences;

    /// <summary>When a thing had its last turn: a greater number is later, and 0 is never.</summary>
    public static int FindLast(string name) => Memory.GetInt(TurnKey + name);

    /// <summary>The one whose turn it is; null where there is nobody.</summary>
    public static T? Choose<T>(IEnumerable<T> equals, Func<T, string> nameOf)
        where T : class => equals.MinBy(one => FindLast(nameOf(one)));

    /// <summary>The one whose day it is: it keeps its place until midnight, or until <see cref="End"/>.</summary>
    public static T? ChooseForToday<T>(IReadOnlyCollection<T> equals, Func<T, string> nameOf)
        where T : class
    {
        int today = (int)(GameTime.NowLocal - DateTime.UnixEpoch).TotalDays;
        if (equals.FirstOrDefault(one => Memory.GetInt(DayKey + nameOf(one)) == today) is { } holder)
        {
            return holder;
        }

        var next = Choose(equals, nameOf);
        if (next is not null && equals.Count > 1)
        {
            End(nameOf(next));
            Memory.SetInt(DayKey + nameOf(next), today);
        }

        return next;
    }

    /// <summary>A thing has had its turn: the others come first now.</summary>
    public static void End(string name)
    {
        int count = Memory.GetInt(CountKey) + 1;
        Memory.SetInt(CountKey, count);
        Memory.SetInt(TurnKey + name, count);
        if (Memory.HasKey(DayKey + name))
        {
            Memory.SetInt(DayKey + name, 0);
        }
    }
}
