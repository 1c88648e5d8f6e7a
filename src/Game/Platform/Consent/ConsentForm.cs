using Studio.Engine;

namespace Studio.Game;

/// <summary>Asks for consent to adverts. Refusing is as easy as agreeing, and nothing is preselected.</summary>
public sealed class ConsentForm : Component
{
    private const int NotShown = 1;

    public TextLabel Now = null!;

    /// <summary>Only shown to players who have answered before, because the first time an answer is required.</summary>
    public SceneObject CloseButton = null!;

    private readonly TaskCompletionSource<bool?> _answer = new();
    private bool? _given;

    /// <summary>Completes when the form has closed. Returns null if the player kept the previous answer.</summary>
    /// <param name="old">The previous answer, or null if there is none.</param>
    public static async Task<bool?> Display(bool? old)
    {
        var made = await ServiceLocator.UI.AddRawToSystemCanvas("UI/Store/ConsentForm");
        if (made?.GetComponent<ConsentForm>() is not { } form)
        {
            throw new ConsentException(NotShown, "The form can't be shown");
        }

        form.Now.SceneObject.SetActive(old is not null);
        form.CloseButton.SetActive(old is not null);
        form.Now.Text = old is { } answer ? Loc.alize(answer ? "consent_now_yes" : "consent_now_no") : "";
        return await form._answer.Task;
    }

    public Task OnAgreeClicked() => Leave(true);

    public Task OnRefuseClicked() => Leave(false);

    public void OnCloseClicked()
    {
        if (CloseButton.ActiveSelf)
        {
            Leave(null).WrapErrors();
        }
    }

    protected override void OnDestroy() => _answer.TrySetResult(_given);

    private async Task Leave(bool? answer)
    {
        _given = answer;
        await GetComponent<DialogMotion>()!.PlayClose();
        this.Live()?.SceneObject.Destroy();
    }
}
