/*
 * Checks on the real table that pressing roll with an incomplete combination selected points out
 * the dice that are still missing.
 */
namespace Studio.Game.Tests;

public sealed class PickingTest : IDisposable
{
    private readonly StartedGame _game = new();

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Three pairs need all six dice, so picking both fours leaves 3, 3, 6, 6 to highlight. With a
    /// 1 in place of a 6 there is no such combination.
    /// </summary>
    [Theory]
    [InlineData(new[] { 4, 6, 3, 3, 4, 6 }, 4, new[] { 3, 3, 6, 6 })]
    [InlineData(new[] { 4, 6, 3, 3, 4, 1 }, 4, new int[0])]
    public void Rolling_with_part_of_a_combination_selected_highlights_the_missing_dice(int[] dice, int picked, int[] shown)
    {
        _game.StartToScreen();
        _game.OpenMatch(_game.StartTurn(turn => turn.Dice.Add(dice)).Id);
        var tray = _game.Table.DiceTrayCells.SelectMany(cell => cell.SceneObject.GetComponentsInChildren<GameDice>()).ToList();
        tray.Where(die => die.DiceValue == picked).ToList().ForEach(die => _game.Tap(die.SceneObject));
        _game.Tap(_game.Table.RollButton);
        Assert.False(_game.Table.IsBusy);
        Assert.Equal(shown, tray.Where(die => die is { IsHighlighted: true, IsSelected: false }).Select(die => die.DiceValue).Order());
    }
}
