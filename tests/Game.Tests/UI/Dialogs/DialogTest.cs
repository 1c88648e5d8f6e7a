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
    public async Task An_alert_answers_however_it_closes(string way, bool expected)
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

        Assert.True(answer.IsCompletedSuccessfully);
        Assert.Equal(expected, await answer);
        _game.Run(0.5);
        Assert.True(dialog.IsDestroyed);
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void Two_fingers_on_a_button_close_a_dialog_once()
    {
        int answers = 0;
        _game.Open(() => ConfirmDialog.DisplayWarning("Really?", _ => answers++));
        var dialog = (ConfirmDialog)_game.Top!;
        Assert.Equal((true, false), (dialog.RedButton.ActiveSelf, dialog.GreenButton.ActiveSelf));
        _game.Tap(dialog.RedButton, fingers: 2);
        _game.Run(0.5);
        Assert.Equal(1, answers);
        Assert.Equal([ViewEventTypeOneofCase.PopupOpened, ViewEventTypeOneofCase.PopupClosed], _game.Events.Select(e => e.ViewEventTypeCase));
        Assert.Equal("ConfirmDialog", _game.Events[1].PopupClosed.PopupName);
    }

    [Fact]
    public void Who_fails_to_hear_of_the_end_keeps_no_dialog_open()
    {
        var parameters = _game.Open(() => ConfirmDialog.DisplayWarning("Really?", _ => throw new InvalidOperationException("callback")));
        parameters.OnClosed = () => throw new InvalidOperationException("listener");
        var dialog = _game.Top!;
        _game.PressBack();
        _game.Run(0.5);
        Assert.True(dialog.IsDestroyed);
        Assert.False(_game.UI.IsDialogOpen);
        Assert.Equal(2, _game.Errors.Count());
    }

    [Fact]
    public void The_back_key_goes_to_the_dialog_that_is_seen_on_top()
    {
        var above = _game.Open(() => AlertDialog.Display("Above all", "", systemLayer: true));
        var later = _game.Open(() => AlertDialog.Display("Comes later, but below", ""));
        _game.PressBack();
        Assert.Equal((true, false), (above.IsCompleted, later.IsCompleted));
        _game.PressBack();
        Assert.True(later.IsCompleted);
    }

    [Fact]
    public void Tab_reaches_no_field_below_the_dialog()
    {
        _game.Open(() => FullScreenKeyboardDialog.Display("below"));
        _game.Open(() => FullScreenKeyboardDialog.Display("above"));
        _game.Host.PostKey(Key.Tab);
        _game.Host.PostText("!");
        _game.Run(0.05);
        Assert.Equal("above!", ((FullScreenKeyboardDialog)_game.Top!).Text.Text);
    }

    [Fact]
    public void Dialogs_take_the_lowest_free_layer_above_the_topmost_one()
    {
        _game.Open(() => (AlertDialog.Display("0", ""), AlertDialog.Display("1", ""), AlertDialog.Display("2", "")));
        Assert.Equal([0, 1, 2], _game.UI.CurrentlyDisplayedDialogs.Keys.Order());
        _game.PressBack();
        _game.PressBack();
        _game.Open(() => AlertDialog.Display("again 1", ""));
        Assert.Equal(1, _game.Top!.BaseParameters.DialogLayer);
        Assert.True(_game.UI.IsDialogOpen);
    }

    [Fact]
    public void A_request_for_a_taken_layer_waits_until_nothing_is_above_it()
    {
        _game.Open(() => AlertDialog.Display("first", ""));
        var waiting = new AlertDialogParams { Header = "second", DialogLayer = 0 };
        _game.Open(waiting.Open);
        Assert.Equal("first", ((AlertDialog)_game.Top!).HeaderText.Text);
        _game.PressBack();
        Assert.Equal("second", ((AlertDialog)_game.Top!).HeaderText.Text);
        Assert.False(waiting.Promise.Task.IsCompleted);
    }

    [Fact]
    public async Task A_dialog_that_cannot_be_shown_answers_and_leaves_nothing_behind()
    {
        var missing = new AlertDialogParams { AssetName = "UI/Dialogs/NoSuchDialog" };
        var broken = new AlertDialogParams { AssetName = "UI/Dialogs/ConfirmDialog" };
        _game.Open(() => (missing.Open(), broken.Open()));
        Assert.False(await missing.Promise.Task);
        Assert.False(await broken.Promise.Task);
        Assert.False(_game.UI.IsDialogOpen);
        Assert.Contains(_game.Errors, line => line.Contains("NoSuchDialog", StringComparison.Ordinal));
    }

    [Fact]
    public void What_a_dialog_waits_for_ends_with_it()
    {
        var dialog = _game.Game.Do(() => new SceneObject("Waiting").AddComponent<WaitingDialog>());
        _game.Game.Do(() => dialog.PrepareShow(new BaseDialogParams()));
        _game.Run(1.5);
        Assert.Equal(1, dialog.Seconds);
        _game.Game.Do(dialog.Close);
        _game.Run(2);
        Assert.Equal(1, dialog.Seconds);
        Assert.Empty(_game.Errors);
    }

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
