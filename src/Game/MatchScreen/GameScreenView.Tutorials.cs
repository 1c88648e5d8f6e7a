namespace Studio.Game;

public sealed partial class GameScreenView
{
    private bool _isTutorialActive => false;

    private bool IsTutorialWaitingFor(string tag) => !_isTutorialActive;

    private void TryStartTutorial() { }

    private void TryProgressTutorial(string tag) { }

    private Task WaitForTutorialBeforeSubmit() => Task.CompletedTask;
}
