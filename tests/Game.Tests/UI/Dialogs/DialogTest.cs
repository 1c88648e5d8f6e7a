/*
 * Checks how dialogs open, stack, answer and close in a game with a screen. Open runs a call in
 * the game and hands back its result, often the task with the dialog's answer, and Top is the
 * dialog in front. The tests then tap, press back or let time pass. An answer is there at once,
 * while the dialog's object is destroyed a little later, so tests run the game before they check
 * for destruction.
 */
using Studio.Engine;
using static Studio.Game.ViewEvent;

namespace Studio.Game.Tests;

public sealed class DialogTest : IDisposable
{
    private readonly ScreenGame _game = new();

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData("button", true)]
    [InlineData("cross", false)]
    [InlineData("back", false)]
    [InlineData("beside", false)]
    [InlineData("all", false)]
    public async Task An_alert_returns_true_only_when_its_button_is_tapped(string way, bool expected)
    {
        var answer = _game.Open(() => AlertDialog.Display("Hello", "World"));
        var dialog = (AlertDialog)_game.Top!;
        Assert.Equal("OK", dialog.ButtonText.Text);
        switch (way)
        {
            case "button":
                _game.Tap(dialog.ButtonText.SceneObject.Parent!);
                break;
            case "cross":
                _game.Tap(dialog.SceneObject.Find("CloseButton")!);
                break;
            case "back":
                _game.PressBack();
                break;
            case "beside":
                _game.TapAt(new System.Numerics.Vector2(0, 900));
                break;
            default:
                _game.Game.Do(_game.UI.CloseOpenDialogs);
                break;
        }

        // Checked before any more time passes: the answer must not wait until the dialog has
        // disappeared.
        Assert.True(answer.IsCompletedSuccessfully);
        Assert.Equal(expected, await answer);
        _game.Run(0.5);
        Assert.True(dialog.IsDestroyed);
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void Tapping_a_dialog_button_with_two_fingers_answers_only_once()
    {
        int answers = 0;
        _game.Open(() => ConfirmDialog.DisplayWarning("Really?", _ => answers++));
        var dialog = (ConfirmDialog)_game.Top!;
        Assert.Equal((true, false), (dialog.RedButton.ActiveSelf, dialog.GreenButton.ActiveSelf));
        // Both fingers hit the button before the dialog is gone. Only one may count, so there is
        // one answer and one PopupClosed event.
        _game.Tap(dialog.RedButton, fingers: 2);
        _game.Run(0.5);
        Assert.Equal(1, answers);
        Assert.Equal([ViewEventTypeOneofCase.PopupOpened, ViewEventTypeOneofCase.PopupClosed], _game.Events.Select(e => e.ViewEventTypeCase));
        Assert.Equal("ConfirmDialog", _game.Events[1].PopupClosed.PopupName);
    }

    [Fact]
    public void A_dialog_closes_even_if_its_callbacks_throw()
    {
        var parameters = _game.Open(() => ConfirmDialog.DisplayWarning("Really?", _ => throw new InvalidOperationException("callback")));
        // Set after opening, so it is read only when the dialog closes. Two logged errors at the
        // end mean that the listener was called although the callback had already thrown.
        parameters.OnClosed = () => throw new InvalidOperationException("listener");
        var dialog = _game.Top!;
        _game.PressBack();
        _game.Run(0.5);
        Assert.True(dialog.IsDestroyed);
        Assert.False(_game.UI.IsDialogOpen);
        Assert.Equal(2, _game.Errors.Count());
    }

    [Fact]
    public void The_back_key_closes_the_topmost_dialog_first()
    {
        // The dialog on the system layer is opened first but stays on top, so the back key has to
        // go by layer and not by time of opening.
        var above = _game.Open(() => AlertDialog.Display("Above all", "", systemLayer: true));
        var later = _game.Open(() => AlertDialog.Display("Comes later, but below", ""));
        _game.PressBack();
        Assert.Equal((true, false), (above.IsCompleted, later.IsCompleted));
        _game.PressBack();
        Assert.True(later.IsCompleted);
    }

    [Fact]
    public void The_Tab_key_does_not_reach_fields_below_the_open_dialog()
    {
        _game.Open(() => FullScreenKeyboardDialog.Display("below"));
        _game.Open(() => FullScreenKeyboardDialog.Display("above"));
        // If Tab moved the focus to the field below, the exclamation mark wouldn't end up in the
        // upper dialog.
        _game.Host.PostKey(Key.Tab);
        _game.Host.PostText("!");
        _game.Run(0.05);
        Assert.Equal("above!", ((FullScreenKeyboardDialog)_game.Top!).Text.Text);
    }

    [Fact]
    public void A_new_dialog_takes_the_lowest_free_layer_above_the_open_ones()
    {
        _game.Open(() => (AlertDialog.Display("0", ""), AlertDialog.Display("1", ""), AlertDialog.Display("2", "")));
        Assert.Equal([0, 1, 2], _game.UI.CurrentlyDisplayedDialogs.Keys.Order());
        // Closes layers 2 and 1, so only 0 is taken and the new dialog must get 1.
        _game.PressBack();
        _game.PressBack();
        _game.Open(() => AlertDialog.Display("again 1", ""));
        Assert.Equal(1, _game.Top!.BaseParameters.DialogLayer);
        Assert.True(_game.UI.IsDialogOpen);
    }

    [Fact]
    public void A_dialog_waits_until_its_requested_layer_is_free()
    {
        _game.Open(() => AlertDialog.Display("first", ""));
        // Asks for layer 0, which the first dialog occupies. It must neither replace that dialog
        // nor move to layer 1, but open when the layer is free.
        var waiting = new AlertDialogParams { Header = "second", DialogLayer = 0 };
        _game.Open(waiting.Open);
        Assert.Equal("first", ((AlertDialog)_game.Top!).HeaderText.Text);
        _game.PressBack();
        Assert.Equal("second", ((AlertDialog)_game.Top!).HeaderText.Text);
        // The back key was meant for the first dialog and must not answer the second as well.
        Assert.False(waiting.Promise.Task.IsCompleted);
    }

    [Fact]
    public async Task A_dialog_that_fails_to_open_returns_false_and_leaves_nothing_open()
    {
        var missing = new AlertDialogParams { AssetName = "UI/Dialogs/NoSuchDialog" };
        // This asset exists but belongs to another kind of dialog, so opening fails later than
        // with the missing one. Both must still answer, or their callers would wait for ever.
        var broken = new AlertDialogParams { AssetName = "UI/Dialogs/ConfirmDialog" };
        _game.Open(() => (missing.Open(), broken.Open()));
        Assert.False(await missing.Promise.Task);
        Assert.False(await broken.Promise.Task);
        Assert.False(_game.UI.IsDialogOpen);
        Assert.Contains(_game.Errors, line => line.Contains("NoSuchDialog", StringComparison.Ordinal));
    }

    [Fact]
    public void Closing_a_dialog_stops_its_pending_waits()
    {
        var dialog = _game.Game.Do(() => new SceneObject("Waiting").AddComponent<WaitingDialog>());
        _game.Game.Do(() => dialog.PrepareShow(new BaseDialogParams()));
        // One wait of a second is over and the next is half done. Closing now must stop that one,
        // or the count would go on during the 2 seconds that follow.
        _game.Run(1.5);
        Assert.Equal(1, dialog.Seconds);
        _game.Game.Do(dialog.Close);
        _game.Run(2);
        Assert.Equal(1, dialog.Seconds);
        Assert.Empty(_game.Errors);
    }

    /// <summary>
    /// Counts the seconds for which its waits go on. The loop has no exit of its own, so the
    /// counting stops only if Wait doesn't continue after the dialog is closed.
    /// </summary>
    private sealed class WaitingDialog : BaseDialog
    {
        public int Seconds { get; private set; }

        protected override void Show() => Count().WrapErrors();

        private async Task Count()
        {
            while (true)
            {
                await Wait(1);
                Seconds++;
            }
        }
    }
}
