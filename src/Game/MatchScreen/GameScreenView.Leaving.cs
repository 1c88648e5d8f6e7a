namespace Studio.Game;

public sealed partial class GameScreenView
{
    public override bool OnEscapePressed()
    {
        OnBackClicked();
        return true;
    }

    private void OnBackClicked()
    {
        if (!_isTutorialActive && !_isRolling && !_isReRolling && !_isSubmitting)
        {
            HandleBackInMatch().WrapErrors();
        }
    }

    private Task HandleBackInMatch()
    {
        Back();
        return Task.CompletedTask;
    }

    private void OnGoalHelpClicked() { }

    private void OpenSettings() { }
}
