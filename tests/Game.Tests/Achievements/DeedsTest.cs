/*
 * Records turns and rewards through commands, without tapping through screens, and reads the
 * resulting achievement scores. The constructor brings the collection and the achievements into a
 * running state for a player with 16 games, which each test then builds on. Bank plays one whole
 * turn in a new local match, and Score looks up the progress by achievement name.
 */
namespace Studio.Game.Tests;

/// <summary>Achievements count an action as soon as it is recorded, whatever the screens show afterwards.</summary>
public sealed class DeedsTest : IDisposable
{
    private readonly ShippedGame _game = new();

    public DeedsTest()
    {
        _game.Player.PlayerStats = new() { GamesPlayed = 16 };
        ServiceLocator.CollectionLevelManager.Init(_game.Player, GameTime.Now);
        var achievements = ServiceLocator.Achievements;
        achievements.Init();
        achievements.SetNewDay(true);
        // A constructor can't await, so it blocks here until the achievements are updated and
        // ready to count.
        achievements.DoUpdate().Wait();
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public async Task A_full_turn_chest_counts_only_once_even_after_duels_and_busts()
    {
        int[] points = [2000, 5000, 8000];
        foreach (int score in points)
        {
            await Bank(LocalMatchType.Bot, score);
        }

        // The three turns together raise the score by just one. The duel and the bust that follow
        // must leave it there, while the points still grow by the duel's 3000, from 15,000 to
        // 18,000.
        Assert.Equal(1, Score("e_achievement_silver_chests"));
        await Bank(LocalMatchType.DuelJourney, 3000);
        await Bank(LocalMatchType.Bot, 0);

        Assert.Equal(1, Score("e_achievement_silver_chests"));
        Assert.Equal(points.Sum() + 3000, Score("e_achievement_points"));
    }

    [Fact]
    public void Goals_are_sorted_by_how_close_they_are_to_completion()
    {
        string[] order = ["e_achievement_huge_turns", "e_achievement_triples", "e_achievement_wins", "e_achievement_six_kinds"];
        // The raw scores 1, 25, 2 and 0 aren't in descending order, so sorting by score alone
        // would fail. The goals are handed over in reverse, so leaving them unsorted would fail
        // too.
        var goals = order.Zip([1, 25, 2, 0]).Select(goal =>
        {
            var template = _game.Player.GetEntityTemplateByNameThisIsExpensive(goal.First)!;
            _game.Player.AchievementStates[template.EntityTemplateId] = new() { Score = goal.Second };
            return template;
        }).ToList();
        Assert.Equal(order, AchievementsUI.SortAchievements(Enumerable.Reverse(goals)).Select(ET.GetName));
    }

    [Fact]
    public async Task Four_of_a_kind_counts_when_banked_but_not_after_a_bust()
    {
        var fours = new RoundBoardState { Rows = { new RoundBoardRowState { Dice = { 4, 4, 4, 4 } } } };
        // The same board is used for both turns, so only the banked score, 0 or 800, decides
        // whether the four fours count.
        await Bank(LocalMatchType.Bot, 0, fours);
        Assert.Equal(0, Score("e_achievement_four_kinds"));
        await Bank(LocalMatchType.Bot, 800, fours);
        Assert.Equal(1, Score("e_achievement_four_kinds"));
    }

    [Fact]
    public async Task Two_dice_completed_by_one_chest_count_as_two_new_dice()
    {
        var dice = ServiceLocator.CollectionLevelManager.TileSetEts.Where(set => !set.Components.TileSet.IsPremiumSet).SelectMany(set => set.Components.TileSet.TileStyleEtids).Take(2);
        // Each grant holds as many parts as its die needs, so a single command completes both
        // dice. Counting commands instead of dice would give 1.
        Grant[] parts = [.. dice.Select(die => new Grant
        {
            GrantType = GrantType.TilePartGrant, GrantSubjectId = die, GrantAmount = _game.Player.GetEntityTemplateById(die)!.Components.TileStyle.NumTileParts,
        })];

        await RewardGrantsCommand.Create(parts, GrantContextType.TurnProgressChest).Enqueue();

        Assert.Equal(2, Score("e_achievement_new_dice"));
    }

    private static async Task Bank(LocalMatchType type, int score, params RoundBoardState[] boards)
    {
        // The second argument is built from type, score and number of boards, such as Bot-2000-0,
        // and differs between the calls within each test. Keep it distinct when adding turns.
        string id = (await ServiceLocator.Zomper.CreateLocalMatch(type, $"{type}-{score}-{boards.Length}", 0, -1, "", "", 0, "classic"))!;
        // The turn is accepted before it is ended, and both commands are awaited, so a score read
        // after Bank includes the turn.
        await MatchPlayerTurnAcceptCommand.Create(id).Enqueue();
        await MatchPlayerTurnEndCommand.Create(id, score, boards, []).Enqueue();
    }

    private int Score(string achievement) => AchievementsManager.Of(_game.Player.GetEntityTemplateByNameThisIsExpensive(achievement)!).Score;
}
