using Studio.Engine;

namespace Studio.Game;

/// <summary>One row of the board: dice that were set aside together, and their points.</summary>
public sealed class GameBoardRow : Component
{
    public List<RectTransform> DiceCells = [];
    public TextLabel RowPointsLabel = null!;

    /// <summary>
    /// The label with the row's points. Hidden while the dice can still be put back, because each combination then shows its own points.
    /// </summary>
    public SceneObject Points = null!;

    public List<GameDice> GameDiceInstances { get; } = [];

    public IEnumerable<GameDice> ShownDice => GameDiceInstances.TakeWhile(die => die.SceneObject.ActiveSelf);

    /// <summary>Shows dice in this row.</summary>
    /// <param name="dice">The faces, from left to right.</param>
    /// <param name="ownerId">The player whose dice they are.</param>
    /// <param name="points">The row's points, or null to show none.</param>
    /// <param name="onTapped">Called when a die is tapped; null if the dice can't be tapped.</param>
    public void Setup(IReadOnlyList<int> dice, long ownerId, int? points, Action<GameDice>? onTapped)
    {
        RowPointsLabel.Text = points is { } worth ? StringUtils.FormatNumber(worth) : "";
        Points.SetActive(points is not null && onTapped is null);
        SceneObject.SetActive(dice.Count > 0);
        for (int i = 0; i < DiceCells.Count; i++)
        {
            DiceCells[i].SceneObject.SetActive(i < dice.Count);
            if (i >= GameDiceInstances.Count && i < dice.Count)
            {
                GameDiceInstances.Add(App.Layouts.Create<GameDice>("UI/MatchScreen/GameDice", DiceCells[i].SceneObject));
            }

            if (i < GameDiceInstances.Count)
            {
                GameDiceInstances[i].SceneObject.SetActive(i < dice.Count);
            }

            if (i < dice.Count)
            {
                GameDiceInstances[i].OwnerId = ownerId;
                GameDiceInstances[i].Setup(dice[i], onTapped);
            }
        }
    }

    public void Clear() => Setup([], 0, null, null);
}
