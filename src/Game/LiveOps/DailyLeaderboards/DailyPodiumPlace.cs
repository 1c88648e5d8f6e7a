using Studio.Engine;

namespace Studio.Game;

/// <summary>One of the three best of a board, on the step that tells what the place wins.</summary>
public sealed class DailyPodiumPlace : Component
{
    public PlayerProfileWidget Player = null!;
    public TextLabel ScoreLabel = null!;

    /// <summary>Stands there while nobody else does.</summary>
    public Picture Medal = null!;

    /// <summary>Beside the player's face.</summary>
    public Picture SmallMedal = null!;
    public SceneObject Prize = null!;
    public TextLabel GemLabel = null!;

    /// <summary>The places of a podium from left to right.</summary>
    private static readonly int[] _places = [1, 0, 2];

    private long _shown = -1;

    /// <summary>Fills a podium.</summary>
    /// <param name="podium">From left to right.</param>
    /// <param name="standings">From the first place on; perhaps nobody has come so far yet.</param>
    /// <param name="isWeekly">It is a board of the week, which has other prizes.</param>
    public static void Show(List<DailyPodiumPlace> podium, IReadOnlyList<EventLeaderboardMember> standings, bool isWeekly) =>
        Show(podium, standings, place => DailyLeaderboardManager.Tuning.FindReward(isWeekly, place)?.Grants);

    /// <inheritdoc cref="Show(List{DailyPodiumPlace}, IReadOnlyList{EventLeaderboardMember}, bool)"/>
    /// <param name="findPrize">What a place wins, counted from 1.</param>
    /// <param name="formatScore">Says what the players have; null for the bare number.</param>
    public static void Show(
        List<DailyPodiumPlace> podium, IReadOnlyList<EventLeaderboardMember> standings, Func<int, IEnumerable<Grant>?> findPrize, Func<int, string>? formatScore = null)
    {
        foreach (var (step, place) in podium.Zip(_places))
        {
            UIUtils.ShowMedal(step.Medal, step.ScoreLabel, place + 1);
            step.SmallMedal.Sprite = step.Medal.Sprite;
            step.Show(standings.ElementAtOrDefault(place), findPrize(place + 1), formatScore ?? (score => StringUtils.FormatNumber(score)));
        }
    }

    private void Show(EventLeaderboardMember? member, IEnumerable<Grant>? prize, Func<int, string> formatScore)
    {
        Player.SafeSetActive(member is not null);
        SmallMedal.SafeSetActive(member is not null);
        Medal.SafeSetActive(member is null);
        ScoreLabel.SafeSetActive(member is not null);
        ScoreLabel.Text = member is null ? "" : formatScore(member.Score);
        Prize.SetActive(prize is not null);
        GemLabel.Text = StringUtils.FormatNumber(prize?.Sum(grant => grant.GrantAmount) ?? 0);
        if (member is not null && _shown != member.PlayerId)
        {
            _shown = member.PlayerId;
            Player.Setup(_shown);
        }
    }
}
