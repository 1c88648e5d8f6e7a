/*
 * Builds a league from made-up data in the services' format and loads it into the game's global
 * services. Join signs the player in, then supplies their profile, the rules, the table and the
 * profiles of the other members. RawResult describes a finished season, and Result parses it for
 * the dialogs. Rules, tables and prizes are nested dictionaries whose whole numbers are long,
 * since a boxed int cannot be unboxed as a long.
 */
using Studio.Game;

namespace Studio.Gallery;

/// <summary>A league in the middle of its season, without a service.</summary>
public static class SampleLeague
{
    /// <summary>
    /// Ordered from lowest to highest. The index decides promotion and demotion, the color, the
    /// counts and the size of the prizes, so a new tier must go in its right place.
    /// </summary>
    private static readonly string[] _tiers =
        ["Beginner1", "Beginner2", "Beginner3", "Rookie1", "Rookie2", "Rookie3", "Pro1", "Pro2", "Pro3", "Genius", "Genius2", "Genius3", "Champion"];

    /// <summary>
    /// One color for three tiers in a row, so Champion, at index 12, gets the last.
    /// </summary>
    private static readonly string[] _colors = ["#C98A5B", "#5FC4FF", "#7CEB42", "#A98BFF", "#FFC933"];
    private static readonly string[] _names = ["Amelia", "Mateus", "Yuki", "Lars21", "Priya77", "Chloé W.", "Omar", "Ingrid", "Diego", "Wolfgang Amadeus Wolkenstein"];
    private static readonly string[] _faces = ["panda", "penguin", "cow-face", "lion", "fox", "rabbit-face", "ghost", "hamster", "artist", "cook"];

    /// <summary>Adds the player to a league.</summary>
    /// <param name="tier">The league's tier.</param>
    /// <param name="place">The player's rank, starting at 0; -1 for no table.</param>
    /// <param name="members">Number of players in the table.</param>
    /// <param name="result">The result of the last season, in the format of the service.</param>
    public static void Join(string tier = "Rookie2", int place = 11, int members = 30, Dictionary<string, object?>? result = null)
    {
        // Must come first, because the profile and the table use the player's ID.
        SampleGame.SignIn();
        ServiceLocator.Social.Init(1, "", "", "", "", "{}", 1, true, "EN", ServiceLocator.Time, false, [], new UserAccountManager(), isOffline: true).WrapErrors();
        // Unix time in seconds. The season starts 3 days and 9 hours before it and recurs weekly,
        // which leaves 3 days and 15 hours.
        long now = (long)(ServiceLocator.Time.GetGameTime() - DateTime.UnixEpoch).TotalSeconds;
        var me = PlayerProfile.Parse(new()
        {
            ["PlayerId"] = GameState.Player.Id,
            ["AppId"] = 1L,
            ["ScreenName"] = SampleGame.MyName,
            ["AvatarUrl"] = "Avatar:fox",
            ["CurrentLeague"] = tier,
            ["LeagueRewards"] = result is null ? [] : new List<object?> { result },
        })!;
        // The same profile goes to the profile cache and to the leagues, so both agree on the
        // player's tier.
        ServiceLocator.Social.Profiles.UpdateMyProfile(me);
        ServiceLocator.Social.Leagues.Init(
            new InitSocialResult
            {
                Me = me,
                RawResponse = new()
                {
                    ["League"] = Rules(now - (3 * 86_400) - (9 * 3600)),
                    ["LeagueLeaderboard"] = place < 0 ? null : Table(place, members),
                },
            },
            ServiceLocator.Time);
        // Gives IDs 1000 to 1039 a profile, enough for a table of 30. Names and faces both repeat
        // after ten, so 1004 and 1014 look the same.
        for (int i = 0; i < 40; i++)
        {
            ServiceLocator.Social.Profiles.Add(new PlayerProfile
            {
                PlayerId = 1000 + i,
                AppId = 1,
                ScreenName = _names[i % _names.Length],
                AvatarUrl = "Avatar:" + _faces[i % _faces.Length],
                Country = "BOT",
            });
        }

        SetFlagCommand.Create(LeagueTutorialDialog.SeenFlag, 1).Enqueue().WrapErrors();
    }

    /// <summary>Returns the result of a season.</summary>
    public static LeagueReward Result(string before, string after, int place) => LeagueReward.Parse(GameState.Player.Id, RawResult(before, after, place))!;

    /// <summary>
    /// Compares positions in the list of tiers: Rookie3 to Pro1 is 5 to 6, a promotion, and equal
    /// tiers set neither flag. Both names must be in the list, as an unknown one counts as -1,
    /// below Beginner1. Places 0 to 9 get a prize of 25 gems, whatever the tier; from 10 on it is
    /// null.
    /// </summary>
    public static Dictionary<string, object?> RawResult(string before, string after, int place) => new()
    {
        ["Season"] = 3L,
        ["Position"] = (long)place,
        ["CompletedLeague"] = before,
        ["NewLeague"] = after,
        ["DidPromote"] = Array.IndexOf(_tiers, after) > Array.IndexOf(_tiers, before),
        ["DidDemote"] = Array.IndexOf(_tiers, after) < Array.IndexOf(_tiers, before),
        ["FinalLeaderboard"] = Table(place, 30),
        ["RewardTier"] = place < 10 ? Prize(place, place, "gold", 25) : null,
    };

    /// <summary>
    /// The player replaces the member whose row they take, so the number of rows stays the same; a
    /// place outside the table leaves them out. Scores drop by 40 per row, from 1250 to 90 in row
    /// 29, and would turn negative from row 32 on.
    /// </summary>
    private static Dictionary<string, object?> Table(int place, int members) => new()
    {
        ["EventId"] = 5L,
        ["Scores"] = Enumerable.Range(0, members).Select(i => (object?)new Dictionary<string, object?>
        {
            ["PlayerId"] = i == place ? GameState.Player.Id : 1000L + i,
            ["Score"] = 1250L - (i * 40),
        }).ToList(),
    };

    private static Dictionary<string, object?> Rules(long start) => new()
    {
        ["Enabled"] = true,
        ["RecurSeconds"] = 604_800L,
        ["RecurBaseTime"] = start,
        ["Tiers"] = _tiers.Select((id, step) => (object?)new Dictionary<string, object?>
        {
            // The three counts below add up to 30 in each tier, the default table size: 10 + 15 +
            // 5 up to Rookie3, 5 + 20 + 5 from Pro1 on, and 0 + 25 + 5 for Champion, which has no
            // tier above it. Prizes grow with the step: in Rookie2, step 4, the first place gets
            // 15 + 20 = 35 gems and places 3 to 9 get 7.
            ["Id"] = id,
            ["PromotionCount"] = id == "Champion" ? 0L : step < 6 ? 10L : 5L,
            ["StayCount"] = id == "Champion" ? 25L : step < 6 ? 15L : 20L,
            ["DemotionCount"] = 5L,
            ["TintColor"] = _colors[Math.Min(step / 3, 4)],
            ["Rewards"] = new Dictionary<string, object?>
            {
                ["Tiers"] = new List<object?>
                {
                    Prize(0, 0, "royal", 15 + (5 * step)), Prize(1, 1, "gold", 10 + (4 * step)), Prize(2, 2, "silver", 8 + (3 * step)), Prize(3, 9, "wood", 3 + step),
                },
            },
        }).ToList(),
        ["Actions"] = new List<object?> { Action("WinMatch", 30, "die"), Action("SuperScore", 10, "glowing-star"), Action("WinMatchDJ", 30, "map"), Action("CompleteDaily", 50, "calendar"), Action("CompleteLeagueTutorial", 50, "book", true) },
    };

    /// <summary>
    /// Covers the ranks from first to last, both included and counted from 0, so a single place has
    /// the same number twice.
    /// </summary>
    private static Dictionary<string, object?> Prize(int first, int last, string chest, int gems) => new()
    {
        ["ThresholdType"] = 0L,
        ["StartThreshold"] = (long)first,
        ["EndThreshold"] = (long)last,
        ["Presentation"] = "chest-" + chest,
        ["Rewards"] = new Dictionary<string, object?>
        {
            ["ChestType"] = chest,
            ["Grants"] = new List<object?>
            {
                new Dictionary<string, object?> { ["grantType"] = "ResourceGrant", ["grantSubjectId"] = "e_resource_gems", ["grantAmount"] = (long)gems },
            },
        },
    };

    /// <summary>
    /// Hidden actions are still part of the rules and earn points, but are marked to stay out of
    /// the list of ways to earn.
    /// </summary>
    private static Dictionary<string, object?> Action(string name, long points, string icon, bool isHidden = false) =>
        new() { ["ScoringName"] = name, ["ScoringAmount"] = points, ["IconName"] = icon, ["HideInActionList"] = isHidden };
}
