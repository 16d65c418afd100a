using Zerin.Promises.V1.Interfaces;

namespace Zerin.WebServices.V1.Interfaces;

public interface IWebService
{
    bool ShouldLog { get; set; }

    /// <summary>Resolves with every answer, whatever its status. Fails when none came, and when it is cancelled.</summary>
    IPromise<IWebResponse> Request(IWebRequest webRequest);
}
