namespace Studio.Game;

/// <summary>
/// Lets items of equal priority take turns where only one of them can be shown: in the feature bar, at the front of the home carousel, among offers
/// and notifications. The least recently shown item is next. The turns are stored on the device, so they continue after a restart.
/// </summary>
public static class Turns
{
    private const string CountKey = "turns";
    private const string TurnKey = "turn_";
    private const string DayKey = "turn_day_";

    private static DevicePreferences Memory => GameApp.Current.Preferences;

    /// <summary>Returns the number of an item's last turn. Higher numbers are more recent; 0 means never.</summary>
    public static int FindLast(string name) => Memory.GetInt(TurnKey + name);

    /// <summary>Returns the item whose turn it is, or null if the list is empty.</summary>
    public static T? Choose<T>(IEnumerable<T> equals, Func<T, string> nameOf)
        where T : class => equals.MinBy(one => FindLast(nameOf(one)));

    /// <summary>Returns today's item. It stays the same until midnight, or until <see cref="End"/> is called for it.</summary>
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

    /// <summary>Ends an item's turn, so that the others come first now.</summary>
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
