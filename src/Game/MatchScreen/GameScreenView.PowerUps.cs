namespace Studio.Game;

public sealed partial class GameScreenView
{
    private bool _isReRolling => false;

    private void SetupPowerUpButtons() { }

    private void SetPowerUpButtonsVisibility(bool areVisible) { }

    private void PickForReRoll(GameDice die) { }
}
