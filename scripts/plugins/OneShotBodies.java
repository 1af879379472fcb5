package network;

import android.content.Context;
import com.facebook.react.modules.network.OkHttpClientProvider;
import java.io.File;
import java.io.IOException;
import okhttp3.Cache;
import okhttp3.Interceptor;
import okhttp3.MediaType;
import okhttp3.OkHttpClient;
import okhttp3.Request;
import okhttp3.RequestBody;
import okhttp3.Response;
import okio.BufferedSink;

/**
 * Sends the body of a request once. When a connection breaks before the answer, OkHttp would
 * otherwise repeat the request, and an order that the server already has would be placed twice.
 */
public final class OneShotBodies {
  private OneShotBodies() {}

  /** For every client that React Native and Expo create from now on. */
  public static void install(Context context) {
    // Each builder brings its own cache for this folder, but OkHttp allows only one.
    Cache cache = new Cache(new File(context.getCacheDir(), "http-cache"), 10 * 1024 * 1024);
    OkHttpClientProvider.setOkHttpClientFactory(
        () -> addTo(OkHttpClientProvider.createClientBuilder(context).cache(cache)).build());
  }

  private static OkHttpClient.Builder addTo(OkHttpClient.Builder client) {
    return client
        .addInterceptor(OneShotBodies::wrapBody)
        .addNetworkInterceptor(OneShotBodies::allowRedirect);
  }

  private static Response wrapBody(Interceptor.Chain chain) throws IOException {
    Request request = chain.request();
    if (request.body() == null) return chain.proceed(request);
    Body body = new Body(request.body());
    return chain.proceed(request.newBuilder().method(request.method(), body).build());
  }

  /** The server hasn't carried out what it redirects, so OkHttp may send the body on. */
  private static Response allowRedirect(Interceptor.Chain chain) throws IOException {
    Response response = chain.proceed(chain.request());
    boolean isRedirect = response.code() == 307 || response.code() == 308;
    if (isRedirect && chain.request().body() instanceof Body) {
      ((Body) chain.request().body()).isSent = false;
    }
    return response;
  }

  private static final class Body extends RequestBody {
    private final RequestBody body;
    private volatile boolean isSent;

    Body(RequestBody body) {
      this.body = body;
    }

    @Override
    public MediaType contentType() {
      return body.contentType();
    }

    @Override
    public long contentLength() throws IOException {
      return body.contentLength();
    }

    @Override
    public void writeTo(BufferedSink sink) throws IOException {
      isSent = true;
      body.writeTo(sink);
    }

    @Override
    public boolean isOneShot() {
      return isSent || body.isOneShot();
    }
  }
}
