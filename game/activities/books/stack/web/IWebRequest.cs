using HttpMethod = Zerin.WebServices.V1.Core.HttpMethod;

namespace Zerin.WebServices.V1.Interfaces;

public interface IWebRequest
{
    Uri? Uri { get; set; }

    /// <summary>Of a form.</summary>
    Dictionary<string, string> Fields { get; }

    /// <summary>Files of a form, by the names of their fields.</summary>
    Dictionary<string, byte[]> BinaryData { get; }

    /// <summary>Names of such files. One may have none.</summary>
    Dictionary<string, string> BinaryNames { get; }

    Dictionary<string, string> Headers { get; }

    HttpMethod Method { get; set; }

    /// <summary>Called before the promise resolves. New code waits for the promise.</summary>
    Action<IWebResponse>? SuccessCallback { get; set; }

    /// <summary>Called when no answer came. New code waits for the promise.</summary>
    Action<IWebResponse>? FailureCallback { get; set; }
}
