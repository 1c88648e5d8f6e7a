/*
 * Opens the message dialog over the lobby, filled with made-up messages. Message builds one
 * message as a dictionary, and Show writes a list of them as JSON, hands it to the MOTD service
 * and then displays the dialog. Scenes that go further first wait for a second and then click
 * through the dialog by the names of its buttons.
 */
using Studio.Game;

namespace Studio.Gallery;

/// <summary>The messages of the day, one for each layout.</summary>
public static class MessageScenes
{
    /// <summary>
    /// Ends with a space, so that LongNews can join two copies without running their sentences
    /// together.
    /// </summary>
    private const string Long = "The garden of dice has grown: five new worlds, forty looks for your dice and a ladder of wins wait for you. Thank you all for playing, for your letters and for each bug that you found! Next week the leagues begin anew, and those who come first take home a crown. ";

    public static void Gift() => Show(Message(1, "RewardedBody", "Claim"));

    public static async Task GiftTaken()
    {
        Gift();
        await Touch.Wait(1);
        await Touch.Click("ActionButton");
        await Touch.Wait(3);
    }

    public static void News() => Show(Message(1, "Body", ""));

    public static void LongNews() => Show(Message(1, "Body", "Support", Long + Long));

    public static void LongGift() => Show(Message(1, "RewardedBody", "Claim", Long));

    /// <summary>The picture can't be loaded without a connection.</summary>
    public static void NoPicture() => Show(Message(1, "ImageRewardedBody", "Claim", Long));

    public static async Task Several()
    {
        // The ids fall from 3 to 1, and since LiveDate grows with the id, the first message is
        // also the latest.
        Show(Message(3, "Body", "URL"), Message(2, "Image", ""), Message(1, "RewardedBody", "Claim"));
        await Touch.Wait(1);
        await Touch.Click("ForwardButton");
        await Touch.Wait(1);
    }

    /// <summary>
    /// The action decides more than the button: "Claim" also adds a grant of 10 gems, while any
    /// other action, even an empty one, leaves Grants null.
    /// </summary>
    private static Dictionary<string, object?> Message(long id, string template, string action, string body = "Weekend is cup time: each win brings half as many cups again.") => new()
    {
        ["Id"] = id,
        ["LiveDate"] = 1800000000 + id,
        ["Duration"] = 0L,
        ["AlwaysLive"] = true,
        ["Template"] = template,
        ["ActionType"] = action,
        ["Header"] = "News from the table",
        ["Body"] = body,
        ["ActionText"] = action == "Claim" ? "Claim" : "Tell me more",
        ["ActionUrl"] = "https://zomper.example/news",
        ["ImageUrl"] = "https://zomper.example/news.png",
        ["RewardsLabel"] = "For you",
        ["Grants"] = action == "Claim" ? new List<object?> { new Dictionary<string, object?> { ["entity_template_id"] = "e_resource_gems", ["amount"] = 10L } } : null,
    };

    private static void Show(params Dictionary<string, object?>[] messages)
    {
        // The service needs its messages before OnPlayerLoaded, and both calls come before the
        // dialog is displayed.
        ServiceLocator.MOTDs.Init(Json.Write(messages.ToList<object?>()));
        ServiceLocator.MOTDs.OnPlayerLoaded();
        SampleGame.OverLobby(() => MOTDDialog.Display().WrapErrors());
    }
}
