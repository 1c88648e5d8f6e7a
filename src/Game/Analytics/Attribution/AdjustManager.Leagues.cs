/*
 * Maps the name of a league to the attribution tokens for the player's progress in it. The
 * constants hold the tokens, and LeagueEvents pairs them per league, so that a caller needs only
 * the league's name to find both. The table is built once, when the class is initialized, and
 * can't be changed afterwards. It only supplies tokens: sending them, and sending the first kind
 * just once, is up to the code that reads it.
 */
using System.Collections.Frozen;

namespace Studio.Game;

// The events for the player's progress in the leagues.
public sealed partial class AdjustManager
{
    /// <summary>
    /// The numbering starts at 2 because Beginner1 has no event for being reached.
    /// </summary>
    public const string league_beginner2 = "d5p3zh";
    public const string league_beginner3 = "cxu7h2";
    public const string league_rookie1 = "s3drym";
    public const string league_rookie2 = "y4h2t6";
    public const string league_rookie3 = "qmh7b5";
    public const string league_pro1 = "q8xno5";
    public const string league_pro2 = "w6twdy";
    public const string league_pro3 = "o2k9wt";
    public const string league_genius1 = "hzx8o3";
    public const string league_genius2 = "tezyv2";
    public const string league_genius3 = "r6g3i4";
    public const string league_champion = "w9uyji";
    public const string top_5_beginner_1 = "kpv6ph";
    public const string top_5_beginner_2 = "fxa8p3";
    public const string top_5_beginner_3 = "u4tbko";
    public const string top_5_rookie_1 = "p3k6bo";
    public const string top_5_rookie_2 = "i7q8t7";
    public const string top_5_rookie_3 = "nfi8r8";
    public const string top_5_professional_1 = "awndo9";
    public const string top_5_professional_2 = "n6d6t4";
    public const string top_5_professional_3 = "d6sfa9";
    public const string top_5_genius_1 = "a9hje6";
    public const string top_5_genius_2 = "syu7u4";
    public const string top_5_genius_3 = "ecb2a8";
    public const string top_5_champion = "deh9q7";
    /// <summary>
    /// Not in LeagueEvents, whose Champion entry holds top_5_champion, so a lookup by league never
    /// yields this token.
    /// </summary>
    public const string top_1_champion = "c4npjj";

    /// <summary>
    /// The events of each league: one for reaching it, sent only once, and one for each week in which the player finishes in the top five.
    /// </summary>
    public static readonly FrozenDictionary<string, (string Reached, string TopFive)> LeagueEvents = new Dictionary<string, (string Reached, string TopFive)>
    {
        // Keys are matched exactly, including case. The first genius league is "Genius", without a
        // digit, although its tokens end in 1.
        ["Beginner1"] = ("", top_5_beginner_1),
        ["Beginner2"] = (league_beginner2, top_5_beginner_2),
        ["Beginner3"] = (league_beginner3, top_5_beginner_3),
        ["Rookie1"] = (league_rookie1, top_5_rookie_1),
        ["Rookie2"] = (league_rookie2, top_5_rookie_2),
        ["Rookie3"] = (league_rookie3, top_5_rookie_3),
        ["Pro1"] = (league_pro1, top_5_professional_1),
        ["Pro2"] = (league_pro2, top_5_professional_2),
        ["Pro3"] = (league_pro3, top_5_professional_3),
        ["Genius"] = (league_genius1, top_5_genius_1),
        ["Genius2"] = (league_genius2, top_5_genius_2),
        ["Genius3"] = (league_genius3, top_5_genius_3),
        ["Champion"] = (league_champion, top_5_champion),
    }.ToFrozenDictionary();
}
