/*
 * Checks small widgets that need little around them: scaling a child to its parent, a badge for
 * unseen things, the format of coin amounts and prices, and the click reports of buttons. The
 * tests build them from bare scene objects or from a layout, change them inside Do, and where a
 * widget reacts in later frames, call Run before looking at the result.
 */
using System.Numerics;
using Studio.Engine;

namespace Studio.Game.Tests;

public sealed class SmallWidgetsTest : IDisposable
{
    private readonly ScreenGame _screen = new();

    /// <summary>
    /// The child measures 100 x 100, so a parent of 300 x 100 gives the ratios 3 and 1. The smaller
    /// one counts, or the larger one with fillParent. Without expand the scale stays at 1 where 2
    /// would fit.
    /// </summary>
    [Theory]
    [InlineData(200, 200, true, false, 2)]
    [InlineData(200, 200, false, false, 1)]
    [InlineData(300, 100, true, false, 1)]
    [InlineData(300, 100, true, true, 3)]
    [InlineData(50, 100, true, false, 0.5f)]
    public void A_child_object_is_scaled_to_fit_its_parent(float width, float height, bool expand, bool fillParent, float scale)
    {
        var child = _screen.Do(() =>
        {
            var parent = new SceneObject("Parent");
            parent.Transform.SizeDelta = new Vector2(width, height);
            var child = new SceneObject("Child");
            child.SetParent(parent);
            child.Transform.SizeDelta = new Vector2(100);
            child.AddComponent(new FitParentScaler { expand = expand, fillParent = fillParent });
            return child;
        });
        _screen.Run(0.05);
        Assert.Equal(scale, child.Transform.LocalScale.X);
    }

    [Fact]
    public void A_badge_shows_until_the_player_has_seen_it()
    {
        var badge = _screen.Do(() => new SceneObject("Badge"));
        var widget = _screen.Do(() => (NewBadgeWidget)new SceneObject("Tab").AddComponent(new NewBadgeWidget { newBadgeObject = badge, flag = "seen_shop" }));
        // The steps build on each other: the empty action checks the initial state, and ClearFlag
        // must bring back the badge that SetSeen has hidden.
        foreach (var (action, isShown) in new (Action, bool)[] { (() => { }, true), (widget.SetSeen, false), (widget.ClearFlag, true) })
        {
            _screen.Do(action);
            _screen.Run(0.2);
            Assert.Equal(isShown, badge.ActiveSelf);
        }
    }

    [Fact]
    public void Prices_show_thousands_separators_and_coin_balances_do_not()
    {
        var label = _screen.Do(() => new SceneObject("Coins").AddComponent<TextLabel>());
        _screen.Do(() => label.SceneObject.AddComponent(new CoinAmountWidget { coinAmountLabel = label }));
        var price = _screen.Make<Button>("CurrencyButton").GetComponentInChildren<CurrencyButton>()!;
        // The player starts with 485 coins, so the balance becomes 12,345, the same number as the
        // price below. The two texts then differ only in their format.
        _screen.Do(() => GrantResourceCommand.Create(PlayerGame.Coins, 11_860, "test", null).Enqueue());
        _screen.Do(() => price.SetCurrency(new Requirement { RequirementType = RequirementType.ResourceRequirement, CheckSubjectId = PlayerGame.Coins, CheckAmount = 12_345 }));
        _screen.Run(0.2);
        Assert.Equal(("12345", "12,345"), (label.Text, price.CurrencyLabel.Text));
        _screen.Do(() => price.SetCurrency(new Requirement { RequirementType = RequirementType.FlagRequirement, CheckAmount = 1 }));
        // A requirement of an unhandled type keeps the previous text and logs exactly one error.
        Assert.Equal("12,345", price.CurrencyLabel.Text);
        Assert.Equal(["Unhandled requirement type FlagRequirement"], _screen.Errors);
    }

    [Fact]
    public void Only_buttons_with_an_event_ID_report_their_clicks()
    {
        var clicked = new List<string>();
        // An event that is not a click is recorded as an empty string, so it would also fail the
        // comparison at the end.
        _screen.Do(() => ServiceLocator.ViewEvents.OnAnyEvent += evt => clicked.Add(evt.ButtonClicked?.ButtonId ?? ""));
        var button = _screen.Make<GameButton>("Button");
        // EventButtonID is not set yet, so this click must leave no entry.
        _screen.Do(button.SimulateClick);
        button.EventButtonID = "roll";
        _screen.Do(button.SimulateClick);
        Assert.Equal(["roll"], clicked);
    }

    public void Dispose() => _screen.Dispose();
}
