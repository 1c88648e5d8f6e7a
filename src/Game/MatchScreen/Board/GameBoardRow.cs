using Studio.Engine;

namespace Studio.Game;

/// <summary>One row of the board: the dice that were set aside together, and what they are worth.</summary>
public sealed class GameBoardRow : Component
{
    public List<RectTransform> DiceCells = [];
    public TextLabel RowPointsLabel = null!;

    /// <summary>The tag with the points. Dice that can still be put back show what each combination brings instead.</summary>
    public SceneObject Points = null!;

    public List<GameDice> GameDiceInstances { get; } = [];

    public IEnumerable<GameDice> ShownDice => GameDiceInstances.TakeWhile(die => die.SceneObject.ActiveSelf);

    /// <summary>Shows some dice.</summary>
    /// <param name="dice">The faces, left to right.</param>
    /// <param name="ownerId">Whose dice they are.</param>
    /// <param name="points">What they are worth; null shows nothing.</param>
    /// <param name="onTapped">What a tap on a die does, if anything.</param>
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
