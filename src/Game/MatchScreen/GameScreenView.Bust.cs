namespace Studio.Game;

// A roll without a scoring die.
public sealed partial class GameScreenView
{
    private async Task HandleZomper()
    {
        await FeedbackOverlay.Play("ZOMPER!", "Buzzer");
        if (_matchHandler is not null)
        {
            SubmitTurn();
        }
    }

    private Task ShowOpponentsZomper() => FeedbackOverlay.Play("ZOMPER!", "Buzzer");
}
