using Zerin.FeatureServices.V1.Events;
using Zerin.Promises.V1.Interfaces;

namespace Zerin.FeatureServices.V1.Interfaces;

public interface IFeatureService
{
    event FeatureRequestHandled? FeatureHandled;

    bool ShouldLog { get; set; }

    /// <summary>The latest handler of a kind of requests counts.</summary>
    void Link<TRequest, THandler>() where TRequest : IFeatureRequest where THandler : IFeatureHandler;

    /// <summary>Resolves with the handler, once it has done what was asked.</summary>
    IPromise<IFeatureHandler> Request(IFeatureRequest featureRequest);
}
