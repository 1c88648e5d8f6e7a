/*
 * Puts point markers over the dice of a board row and animates points on their way to the
 * scoreboard. PlaceScoreIndicators takes markers for the player, and for dice without points, from
 * the pool _boardScoreInstances, where an inactive item is free and ClearBoardScoreIndicators
 * frees them. Markers for the opponent's combinations are fresh clones that the caller has to get
 * rid of. Both animations wait half a second before they raise the score, so that it changes when
 * the points arrive.
 */
using Studio.Engine;

namespace Studio.Game;

// Shows the points of the dice on the board, and lets them fly to the scoreboard.
public sealed partial class GameScreenView
{
    public GameboardScoreItem BoardScoreTemplate = null!;
    public RectTransform CollectScoreLabelRect = null!;

    private readonly List<GameboardScoreItem> _boardScoreInstances = [];

    /// <summary>Places a marker over each combination in a row of dice, and marks the dice that don't score.</summary>
    /// <returns>The markers of the combinations, from left to right.</returns>
    internal List<GameboardScoreItem> PlaceScoreIndicators(IEnumerable<ZomperScore> scores, IReadOnlyList<int> dice, GameBoardRow row, bool isOpponent)
    {
        var placed = new List<GameboardScoreItem>();
        // Needs the dice of a combination side by side and in the order of the scores; otherwise
        // the inner loop runs past the end. With dice 1, 2, 5, 5, 5 and the combinations 1 and
        // 5-5-5, the first marker covers cell 0, cell 1 gets a zero, and the second covers cells 2
        // to 4.
        int next = 0;
        foreach (var score in scores.OrderBy(score => score.Dice[0]))
        {
            for (; dice[next] != score.Dice[0]; next++)
            {
                PlaceScoreOnBoardDice(GetBoardScoreIndicatorInstance(), row, next, next, 0);
            }

            // AnimateScoreIndicator tears the flying part off an opponent's marker and destroys
            // it, so such a marker can't go back to the pool.
            var item = isOpponent ? CreateScoreItem() : GetBoardScoreIndicatorInstance();
            PlaceScoreOnBoardDice(item, row, next, next + score.Dice.Count - 1, score.Score);
            placed.Add(item);
            next += score.Dice.Count;
        }

        for (; next < dice.Count; next++)
        {
            PlaceScoreOnBoardDice(GetBoardScoreIndicatorInstance(), row, next, next, 0);
        }

        return placed;
    }

    private static void PlaceScoreOnBoardDice(GameboardScoreItem item, GameBoardRow row, int startCell, int endCell, int points) =>
        item.Place(row.DiceCells[startCell], row.DiceCells[endCell], points);

    private GameboardScoreItem GetBoardScoreIndicatorInstance()
    {
        if (_boardScoreInstances.Find(item => !item.SceneObject.ActiveSelf) is { } free)
        {
            // Being active is the sign of use: without this, the next call would hand out the same
            // marker.
            free.SceneObject.SetActive(true);
            return free;
        }

        var made = CreateScoreItem();
        _boardScoreInstances.Add(made);
        return made;
    }

    private GameboardScoreItem CreateScoreItem()
    {
        var made = BoardScoreTemplate.SceneObject.Clone(BoardScoreTemplate.SceneObject.Parent);
        made.SetActive(true);
        return made.GetComponent<GameboardScoreItem>()!;
    }

    internal void ClearBoardScoreIndicators() => _boardScoreInstances.ForEach(item => item.SceneObject.SetActive(false));

    /// <summary>Lets the turn's points fly from the table to the scoreboard.</summary>
    internal async Task AnimateCollectScore(ScoreboardRoundListItem.Side side, int score)
    {
        var copy = CollectScoreLabelRect.SceneObject.Clone(SceneObject);
        var flying = copy.Transform;
        copy.SetActive(true);
        flying.Position = CollectScoreLabelRect.Position;
        copy.GetComponentInChildren<TextLabel>()!.Text = StringUtils.FormatNumber(score);
        var target = side.ScoreMarker.Position;
        // Different easings for x and y bend the path into a curve. The scaling takes 0.2 + 0.05 +
        // 0.25 s and so fills the same half second.
        flying.MoveWorldXTo(target.X, 0.5f).Ease(Ease.OutCubic);
        flying.MoveWorldYTo(target.Y, 0.5f).Ease(Ease.InSine);
        flying.ScaleTo(1.6f, 0.2f).Ease(Ease.OutCubic).OnComplete(() => flying.ScaleTo(0, 0.25f).Delay(0.05f).Ease(Ease.InSine));
        ServiceLocator.Sound.PlayClip("MyPlacedScore");
        try
        {
            await Visit!.Wait(0.5);
        }
        finally
        {
            // Also runs if the wait throws; the score is not raised then.
            copy.Live()?.Destroy();
        }

        MatchScoreboard.IncPlayerScore(side, score);
    }

    /// <summary>Lets the opponent's points of one board fly to the scoreboard.</summary>
    internal async Task AnimateScoreIndicator(List<GameboardScoreItem> items, ScoreboardRoundListItem.Side side, int roundScore, int boardScore)
    {
        foreach (var item in items)
        {
            var flying = item.ScoreFlyingThing;
            // Under the score marker the goal is simply local 0, 0, and keeping the world place
            // avoids a jump.
            flying.SceneObject.SetParent(side.ScoreMarker.SceneObject, keepWorldPlace: true);
            flying.MoveLocalXTo(0, 0.5f).Ease(Ease.InCubic);
            flying.MoveLocalYTo(0, 0.5f).Ease(Ease.OutSine);
            flying.ScaleTo(0, 0.25f).Delay(0.25f).Ease(Ease.InSine).OnComplete(flying.SceneObject.Destroy);
        }

        ServiceLocator.Sound.PlayClip("TheirPlacedScore");
        await Visit!.Wait(0.5);
        // The flying part removes itself; this removes what is left of the marker.
        items.ForEach(item => item.Live()?.SceneObject.Destroy());
        MatchScoreboard.IncOpponentScore(side, roundScore, boardScore);
    }
}
