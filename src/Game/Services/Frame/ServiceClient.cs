using System.Security.Cryptography;
using System.Text;

namespace Studio.Game;

/// <summary>
/// Posts commands to one service. The action is part of the URL; the sender and the arguments are in the JSON body. Failures return a reply without
/// success.
/// </summary>
/// <param name="path">The path of the service on the services' host.</param>
/// <param name="sender">The data that identifies the sender. It is at the beginning of each body.</param>
/// <param name="isSigned">Whether the service requires a signature of the body.</param>
/// <param name="host">The service's host, if it differs from that of the other services.</param>
/// <param name="outlivesRestart">
/// Whether callers still need the reply if the game restarts in the meantime, for example while a save is uploaded.
/// </param>
public sealed class ServiceClient(
    string path, IEnumerable<KeyValuePair<string, object?>> sender, bool isSigned = false, string? host = null, bool outlivesRestart = false)
{
    /// <summary>The platform under which the services know this game.</summary>
    public const string Platform = "Android";

    /// <summary>Replies as if the game were offline. Used until the game's start has created a real client.</summary>
    public static readonly ServiceClient None = new("", []);

    private static readonly Logger _log = Logger.For<ServiceClient>();

    /// <summary>Returns the signature of a body.</summary>
    public static string HashBody(string body) =>
        Convert.ToHexString(MD5.HashData(Encoding.ASCII.GetBytes(body + ":" + Environment.Current.NextTurnSessionId)));

    public async Task<TReply> Post<TReply>(ServiceCommand<TReply> command) where TReply : ServiceReply, new()
    {
        if (this == None)
        {
            return new TReply { ErrorCode = ServiceErrorCodes.RequestTimedOutErrorCode };
        }

        var arguments = new Dictionary<string, object?>(sender);
        foreach (var (key, value) in command.Arguments)
        {
            arguments[key] = value;
        }

        // Taken before the request: a reply that arrives after a restart must not end the session of the player who is active then.
        var accounts = ServiceLocator.UserAccountManager;
        string body = Json.Write(arguments);
        var request = ServiceLocator.Requests.Post(
            host is null ? GameConstants.ServiceUrl(path) : StringUtils.UriCombine(host, path),
            body,
            command.Query.Prepend(new("Action", command.ActionName)),
            cacheBust: true,
            headers: isSigned ? [new("Session-Id", HashBody(body))] : null,
            retry: true);
        var answer = await (outlivesRestart ? request : request.UntilRestart());
        var reply = answer.Success ? Read(command, answer.RawText) : new TReply { ErrorCode = ServiceErrorCodes.RequestTimedOutErrorCode };
        if (reply.ErrorCode == ServiceErrorCodes.InvalidUserSessionToken && sender.Any())
        {
            accounts.OnSessionEnded();
        }

        return reply;
    }

    private static TReply Read<TReply>(ServiceCommand<TReply> command, string? text) where TReply : ServiceReply, new()
    {
        if (Json.ReadObject(text, GameApp.Current.AnswerKeys) is { } json)
        {
            var reply = new TReply { Successful = json.SafeGetBool("Successful"), ErrorCode = json.SafeGetInt("ErrorCode", ServiceErrorCodes.UnknownErrorCode) };
            try
            {
                command.Read?.Invoke(reply, json);
                return reply;
            }
            catch (FormatException e)
            {
                _log.Error($"The response to {command.ActionName} is incomplete or invalid: {e.Message}");
            }
        }
        else
        {
            _log.Error($"The response to {command.ActionName} is not a JSON object");
        }

        return new TReply { ErrorCode = ServiceErrorCodes.ResponseParseError };
    }
}
