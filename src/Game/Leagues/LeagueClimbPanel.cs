using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>Shown after a match: the new cups fly to the player's row on the leaderboard, and the row moves up to its new rank.</summary>
public sealed class LeagueClimbPanel : Component
{
    private const string Layout = "UI/Leagues/LeagueClimbPanel";
    private const float FadeSeconds = 0.25f;

    public CanvasGroup Content = null!;
    public TextLabel LeagueName = null!;
    public Picture Badge = null!;
    public LeagueListView LeaguesListView = null!;
    public CanvasGroup ContinueButton = null!;

    /// <summary>Completes when the player continues. The result is false if the panel was destroyed because the player left the match.</summary>
    private readonly TaskCompletionSource<bool> _continue = new();

    private static GameLeagueManager Leagues => ServiceLocator.Leagues;

    /// <summary>Sends the player's points, then requests the updated leaderboard. Returns null if that fails or the player isn't on it.</summary>
    public static async Task<EventLeaderboard?> Prepare()
    {
        if (Leagues is not { IsEnabled: true, IsRegistered: true } leagues || !await leagues.SendPoints() || !await leagues.RefreshLeaderboard()
            || leagues.Service.LeagueLeaderboard is not { Me: not null } table)
        {
            return null;
        }

        await ServiceLocator.Social.Profiles.LoadPlayerProfiles(table.Members.Select(member => member.PlayerId));
        return table;
    }

    /// <summary>
    /// Shows the player's climb above the end panel. Completes when the player continues, or immediately if the player hasn't overtaken anyone.
    /// </summary>
    /// <param name="over">The parent of the panel.</param>
    /// <param name="table">The leaderboard, including the new points.</param>
    /// <param name="gained">The cups for the match's end. Used to calculate the previous rank if the player hasn't seen this leaderboard yet.</param>
    /// <param name="earlier">
    /// The cups that the player earned during the match. They are mentioned separately, because the new score includes them as well.
    /// </param>
    /// <param name="cups">The icon from which the cups fly, or null if it isn't shown.</param>
    public static async Task Display(SceneObject over, EventLeaderboard table, int gained, int earlier, RectTransform? cups)
    {
        if (Leagues.CurrentTier is not { } tier || !HasRisen(table, gained))
        {
            LeagueLastSeen.Remember(table);
            return;
        }

        var panel = EngineApp.Current.Layouts.Create<LeagueClimbPanel>(Layout, over);
        panel.LeaguesListView.MyNote = earlier > 0 ? Loc.alize("league_cups_in_match", "num", StringUtils.FormatNumber(earlier)) : "";
        try
        {
            await panel.Climb(table, tier, gained, cups);
        }
        finally
        {
            panel.Live()?.SceneObject.Destroy();
        }
    }

    private static bool HasRisen(EventLeaderboard table, int gained) => FindLast(table, gained).Rank > table.Me!.Rank;

    /// <summary>Returns the player's rank and score before the match.</summary>
    private static (int Rank, int Score) FindLast(EventLeaderboard table, int gained)
    {
        var me = table.Me!;
        return LeagueLastSeen.Find(table) ?? (table.Members.Count(member => member.PlayerId != me.PlayerId && member.Score >= me.Score - gained), me.Score - gained);
    }

    protected override void OnDestroy() => _continue.End(App.Scene, false);

    private async Task Climb(EventLeaderboard table, LeagueTier tier, int gained, RectTransform? cups)
    {
        var me = table.Me!;
        var (rank, score) = FindLast(table, gained);
        LeagueLastSeen.Remember(table);
        LeagueBadges.ShowBadge(Badge, tier.Id);
        LeagueName.Text = LeagueBadges.NameOf(tier.Id);
        LeaguesListView.RenderLeaderboard(LeagueTable.PutAt(table.Members, me, Math.Max(rank, me.Rank), Math.Min(score, me.Score)), tier);
        LeaguesListView.ScrollToMyPosition();
        ContinueButton.Alpha = 0;
        Content.Alpha = 0;

        // The button can be tapped before it is visible, which skips the animation.
        await await Task.WhenAny(Move(table, tier, cups), _continue.Task);
        if (await _continue.Task)
        {
            await Content.FadeTo(0, FadeSeconds).Ended;
        }
    }

    private async Task Move(EventLeaderboard table, LeagueTier tier, RectTransform? cups)
    {
        await Content.FadeTo(1, FadeSeconds).Ended;
        if (LeaguesListView.GetPlayerCell() is { } row)
        {
            await FlyCups(cups, row);
            if (row.IsDestroyed)
            {
                return;
            }

            row.SetScore(table.Me!.Score);
            row.ScoreIcon.Transform.LocalScale = new Vector3(1.4f);
            await row.ScoreIcon.Transform.ScaleTo(1, 0.3f).Ease(Ease.OutBack).Ended;
        }

        if (!IsDestroyed)
        {
            await LeaguesListView.AnimatePlayerToSpot(table.Members, tier);
            ContinueButton.Live()?.FadeTo(1, FadeSeconds);
        }
    }

    private async Task FlyCups(RectTransform? from, LeagueLeaderboardCell row)
    {
        if (from is { SceneObject.IsDestroyed: false } start && row.ScoreIcon.Sprite is { } picture)
        {
            await PictureFlight.Send(SceneObject, picture, start.Position, row.ScoreIcon.Transform.Position, 3, static () => { }).Ended;
        }
    }

    private void OnLeaguesContinueClicked() => _continue.TrySetResult(true);
}
