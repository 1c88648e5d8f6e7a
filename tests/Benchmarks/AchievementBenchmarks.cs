/*
 * Sets up two comparisons and hands each to Bench.Compare as a pair of labelled actions. One
 * counts a turn through the player's CountDeed and, on the other side, enqueues a command for each
 * achievement that the same turn scores. The other draws a frame of an album page with either its
 * real cards or bare pictures visible. Both do their setup before the comparison, so the actions
 * contain only the work to be compared, and both dispose their game on return.
 */
using Studio.Engine;
using Studio.Gallery;
using Studio.Game;
using Studio.Game.Tests;

namespace Studio.Benchmarks;

public static class AchievementBenchmarks
{
    private const int Many = 60;

    /// <summary>Uses as many achievements as a year of updates adds, all of which count turns.</summary>
    public static void ATurnIsReported()
    {
        using var game = new PlayerGame([("e_feature_achievements", new EntityTemplate { EntityTemplateId = KnownETs.FeatureAchievements, Tags = { EntityTag.Feature }, Components = new() { Feature = new() } }), .. CopyAchievements()]);
        ServiceLocator.SimulationManager.PersistenceEnabled = false;
        ServiceLocator.Features.Init(game.Player);
        var achievements = ServiceLocator.Achievements;
        achievements.Init();
        achievements.SetNewDay(true);
        achievements.DoUpdate().Wait();

        // The same turn goes to both sides: these values describe it for SubmitTurn, and its 1200
        // points are passed again as the increment for ScorePoints.
        List<AchievementScoreValue> values =
        [
            new(AchievementScoreRequirementType.ScoreType, "Triple"), new(AchievementScoreRequirementType.ScoreType, "Single"),
            new(AchievementScoreRequirementType.BonusRoll, "true"), new(AchievementScoreRequirementType.TurnPoints, 1200),
        ];
        // The list is filled here, once, so the second action only creates and enqueues commands
        // from finished results and doesn't search for matching achievements again.
        var counted = achievements.TryScore(AchievementScoreActionType.SubmitTurn, values, 1).Result.Concat(achievements.TryScore(AchievementScoreActionType.ScorePoints, null, 1200).Result).ToList();
        Bench.Compare(
            $"Counting a turn for {achievements.AllAchievementEts.Count} achievements",
            () =>
            {
                game.Player.CountDeed(AchievementScoreActionType.SubmitTurn, values);
                game.Player.CountDeed(AchievementScoreActionType.ScorePoints, increment: 1200);
            },
            $"{counted.Count} commands that each change one",
            () => PlayerCommand.EnqueueTogether([.. counted.Select(result => ScoreAchievementCommand.Create(result.achievementEt.EntityTemplateId, result.scoreInc))]),
            1.5,
            301);
    }

    public static void AnAlbumPage()
    {
        using var app = new EngineApp(new HeadlessHost(540, 960));
        app.Layouts.Types.Add(typeof(MainGame).Assembly);
        using var game = new SampleGame(app);
        game.Game.Do(() => AlbumScenes.AlbumPage().WrapErrors());
        game.Game.Advance(3);
        var page = game.Game.Do(() => ServiceLocator.UI.SceneCanvas.GetComponentsInChildren<AlbumSubcategoryCardsOverlay>().Single());
        var cards = page.Cards.FindAll(card => card.SceneObject.ActiveSelf);
        // The pictures become a sibling of the cards' container, not a child, so that either group
        // can be hidden by its own alpha without hiding the other.
        var pictures = game.Game.Do(() =>
        {
            var pictures = new SceneObject("Pictures");
            pictures.SetParent(page.CardsContainers.SceneObject.Parent);
            pictures.Transform.Stretch();
            foreach (var card in cards)
            {
                var picture = new SceneObject("Picture");
                picture.SetParent(pictures);
                picture.Transform.SetSize(card.Transform.Size);
                picture.Transform.Position = card.Transform.Position;
                picture.AddComponent(new Picture { Sprite = card.IconContainer.SceneObject.GetComponentInChildren<Picture>()!.Sprite, Stretches = true });
            }

            return pictures.GetOrAddComponent<CanvasGroup>();
        });
        // Both actions advance this one counter, so the fade continues across them.
        int frames = 0;
        Bench.Compare($"An album page with {cards.Count} cards fades in: one frame", () => Fade(page.CardsContainers, pictures), "pictures only", () => Fade(pictures, page.CardsContainers), 1.5, 201);

        void Fade(CanvasGroup shown, CanvasGroup hidden)
        {
            hidden.Alpha = 0;
            // The alpha differs from one call to the next but stays partly transparent: frame 1
            // gives 0.505, frame 99 gives 0.995, and frame 100 falls back to 0.5.
            shown.Alpha = 0.5f + ++frames % 100 / 200f;
            app.Frame();
        }
    }

    /// <summary>Returns copies of the game's own achievements that can never be completed.</summary>
    private static IEnumerable<(string, EntityTemplate)> CopyAchievements()
    {
        var content = new EntityTemplateManager();
        // Single throws unless exactly one content file is found under the folder.
        content.Open(Directory.GetFiles(CompiledContent.NetworkFolder, "GameData-*.bin", SearchOption.AllDirectories).Single());
        var own = content.GetEntityTemplatesByTag(EntityTag.Achievement, includeAbstract: false)
            .Where(template => template.Components.Achievement.AchievementGroupEtid == 0 && template.Components.SeasonalAchievement is null).ToList();
        return Enumerable.Range(0, Many).Select(i =>
        {
            // The index wraps around, so a few templates are enough for all the copies. Copies of
            // one template differ by their ID and name, from 900000 and e_copy_0 to 900059 and
            // e_copy_59.
            var copy = own[i % own.Count].Clone();
            copy.EntityTemplateId = 900_000 + i;
            copy.Components.Achievement.Requirements.Clear();
            // Only the last tier's first goal is raised; earlier tiers keep their scores.
            copy.Components.Achievement.Tiers[^1].Goals[0].Score = int.MaxValue;
            return ($"e_copy_{i}", copy);
        });
    }
}
